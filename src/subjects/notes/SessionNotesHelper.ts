import { effect } from '@preact/signals';
import { getMessage } from '../../core/app';
import { getMyContactId, getUserDetails } from '../../core/attendee';
import { eventTable } from '../../data/cloud/eventTable';
import { processTrackingPoint } from '../../data/collectors/TrackingPointsCollector';
import { sessionNotes } from '../../data/programme/sessionNotes';
import type { Place } from '../../navigation/Place';
import { Notebook } from './Notebook';
import { exportNotes } from './notebook/exportNotes';
import { checkMayTakeNotes, loadNotesOf } from './page/NotesKind';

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

export const mayTakeNotes = () => Boolean(getUserDetails()?.SessionNotesSasToken);

export const signInText = () => getMessage('PleaseLoginToAddSessionNotes', 'Please log in to add session notes');

export function showSessionNotes(place: Place, item: NotedItem) {
  if (checkMayTakeNotes({ mayTakeNotes, signInText })) place.push('sessionNotes', { item });
}

/** Brings `sessionNotes` up to date, for the lists that show them. */
export const loadNotes = () => loadNotesOf({ mayTakeNotes, notebook });

export async function sendExport() {
  const hasReplied = await exportNotes({
    notebook,
    action: 'Component/ExportSessionNotes',
    confirmation: getMessage('SessionNotesEmailConfirmation', 'Your session notes will be emailed to {0}'),
    failure: 'Unable to export session notes',
  });
  if (hasReplied) processTrackingPoint('NotesExported', getMyContactId());
}
