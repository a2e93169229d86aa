import * as EventNotesHelper from './EventNotesHelper';
import * as SessionNotesHelper from './SessionNotesHelper';

/** From the sign-in on: sends what waits, and takes a copy of the notes along for where there is no network. */
export async function followNotes() {
  const { notebook, mayTakeNotes } = EventNotesHelper;
  await Promise.all([SessionNotesHelper.loadNotes(), mayTakeNotes() && notebook.start().then(() => notebook.renew())]);
}
