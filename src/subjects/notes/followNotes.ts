import * as EventNotesHelper from './EventNotesHelper';
import * as MeetingHubNotesHelper from './MeetingHubNotesHelper';
import * as MeetingNotesHelper from './MeetingNotesHelper';
import { loadNotesOf } from './page/NotesKind';
import * as ScannedContactNotesHelper from './ScannedContactNotesHelper';
import * as SessionNotesHelper from './SessionNotesHelper';

/** From the sign-in on: sends what waits, and takes a copy of the notes along for where there is no network. */
export const followNotes = () => Promise.all(KINDS.map(loadNotesOf));

const KINDS = [
  SessionNotesHelper,
  EventNotesHelper,
  MeetingNotesHelper,
  MeetingHubNotesHelper,
  ScannedContactNotesHelper,
];
