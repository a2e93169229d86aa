import type { ScanContact } from '../../data/records/people';
import { OwnNote } from './page/OwnNote';
import * as ScannedContactNotesHelper from './ScannedContactNotesHelper';

/**
 * What the attendee has noted about somebody with whom they exchanged cards. The card goes with it: the other one may
 * have taken it back meanwhile, and a note in a row without a card would never be seen again.
 */
export const ScannedContactNotes = ({ contact }: { contact: ScanContact }) => (
  <OwnNote kind={ScannedContactNotesHelper} id={contact.Id} detailsOf={() => contact} />
);
