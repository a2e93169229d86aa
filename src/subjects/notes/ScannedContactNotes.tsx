import { OwnNote } from './page/OwnNote';
import * as ScannedContactNotesHelper from './ScannedContactNotesHelper';

/** What the attendee has noted about somebody with whom they exchanged cards. */
export const ScannedContactNotes = ({ contactId }: { contactId: string }) => (
  <OwnNote kind={ScannedContactNotesHelper} id={contactId} />
);
