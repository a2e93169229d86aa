import { computed, effect } from '@preact/signals';
import { getMessage } from '../../core/app';
import { getMyContactId, getUserDetails } from '../../core/attendee';
import * as MessageBox from '../../core/MessageBox';
import { eventTable } from '../../data/cloud/eventTable';
import { processTrackingPoint } from '../../data/collectors/TrackingPointsCollector';
import { sessionNotes } from '../../data/programme/sessionNotes';
import type { Place } from '../../navigation/Place';
import { Notebook } from './Notebook';
import { exportNotes } from './notebook/exportNotes';

/** One note for each item of the agenda. A session and the talks in it share theirs. */

declare module '../../core/records' {
  interface UserDetails {
    SessionNotesSasToken?: string;
  }
}

/** An item of the agenda or of the attendee's own, or a speaker's presentation. */
export interface NotedItem {
  AgendaItemId?: string | null;
  Name?: string | null;
}

declare module '../../navigation/pages' {
  interface NamedPages {
    sessionNotes: { item: NotedItem };
  }
}

export const notebook = new Notebook({
  outbox: 'unsentSessionNotes',
  data: 'SessionNotes',
  table: () => eventTable('sn', getUserDetails()?.SessionNotesSasToken),
  isDated: false,
});

effect(() => {
  sessionNotes.value = new Map([...notebook.notes.value].map(([key, { Notes }]) => [key, Notes]));
});

/** An emptied note keeps its row, and doesn't count. */
export const notesTotal = computed(() => [...sessionNotes.value.values()].filter(Boolean).length);

export const mayTakeNotes = () => Boolean(getUserDetails()?.SessionNotesSasToken);

export const signInText = () => getMessage('PleaseLoginToAddSessionNotes', 'Please log in to add session notes');

/** Answers `mayTakeNotes`, and tells whoever may not. */
export function checkMayTakeNotes() {
  if (!mayTakeNotes()) MessageBox.alert(getMessage('Error', 'Error'), signInText());
  return mayTakeNotes();
}

export function showSessionNotes(place: Place, item: NotedItem) {
  if (checkMayTakeNotes()) place.push('sessionNotes', { item });
}

/** Brings `sessionNotes` up to date, for the lists that show them. */
export async function loadNotes() {
  if (!mayTakeNotes()) return;
  await notebook.start();
  await notebook.renew();
}

export async function sendExport() {
  const hasReplied = await exportNotes({
    notebook,
    action: 'Component/ExportSessionNotes',
    confirmation: getMessage('SessionNotesEmailConfirmation', 'Your session notes will be emailed to {0}'),
    failure: 'Unable to export session notes',
  });
  if (hasReplied) processTrackingPoint('NotesExported', getMyContactId());
}
