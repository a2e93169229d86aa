import { mayExchangeCards, scannedContactsTable } from '../../data/scannedContacts';
import { Notebook } from './Notebook';

/** One note for each exchanged card. It lies in the card's own row. */

export const notebook = new Notebook({
  outbox: 'unsentScannedContactNotes',
  data: 'ScannedContactNotes',
  table: scannedContactsTable,
  isDated: false,
});

export const mayTakeNotes = mayExchangeCards;

export { signInText } from './MeetingNotesHelper';
