import { getMessage } from '../../core/app';
import { getUserDetails } from '../../core/attendee';
import { eventTable } from '../../data/cloud/eventTable';
import type { Place } from '../../navigation/Place';
import type { NamedPages } from '../../navigation/pages';
import { Notebook } from './Notebook';
import { exportNotes } from './notebook/exportNotes';
import { checkMayTakeNotes, loadNotesOf } from './page/NotesKind';

/** One note for each of the attendee's meetings, and for each exhibitor. */

declare module '../../core/records' {
  interface UserDetails {
    MeetingNotesSasToken?: string;
  }
}

/** What such a note is about; those about contacts lie elsewhere (see `MeetingHubNotesHelper`). */
export interface NotedMeeting {
  kind: 'meeting' | 'exhibitor' | 'contact';
  /** A meeting's `MeetingId`, an exhibitor's `Id`, or what the two contacts of a connection share as theirs. */
  id: string;
  /** The record, which is stored beside the note. */
  details?: object;
}

declare module '../../navigation/pages' {
  interface NamedPages {
    meetingNotes: NotedMeeting & { title: string };
  }
}

export const notebook = new Notebook({
  outbox: 'unsentMeetingNotes',
  data: 'MeetingNotes',
  table: () => eventTable('mn', getUserDetails()?.MeetingNotesSasToken),
  isDated: false,
});

export const mayTakeNotes = () => Boolean(getUserDetails()?.MeetingNotesSasToken);

export const signInText = () => getMessage('PleaseLoginToAddMeetingNotes', 'Please log in to add meeting notes');

type OwnKinds = { kind: 'meeting' | 'exhibitor' };

export function showMeetingNotes(place: Place, note: NamedPages['meetingNotes'] & OwnKinds) {
  if (checkMayTakeNotes({ mayTakeNotes, signInText })) place.push('meetingNotes', note);
}

/** For lists that show the notes: `notebook` has them then. */
export const loadNotes = () => loadNotesOf({ mayTakeNotes, notebook });

export const sendExport = () =>
  exportNotes({
    notebook,
    action: 'Component/ExportMeetingNotes',
    confirmation: getMessage('MeetingNotesEmailConfirmation', 'Your meeting notes will be emailed to {0}'),
    failure: 'Unable to export meeting notes',
  });
