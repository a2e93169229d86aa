import { getMessage } from '../../../../core/app';
import { getMyContactId, getUserDetails } from '../../../../core/attendee';
import { getEventId } from '../../../../core/event';
import { logFailure } from '../../../../core/log';
import * as MessageBox from '../../../../core/MessageBox';
import { endsInTime } from '../../../../core/waiting/patience';
import { tellFailure, underBriefMask, underMask } from '../../../../core/waiting/underMask';
import { insertOrFind } from '../../../../data/cloud/insertOrFind';
import type { ScanContact } from '../../../../data/records/people';
import { myScannedContacts, scannedContactsTable } from '../../../../data/scannedContacts';
import { notebook } from '../../../../subjects/notes/ScannedContactNotesHelper';
import { cardOf } from '../../../../subjects/ownCode/myCard';
import { alreadyKnownText } from '../scan/scanMessages';
import { sharedCards } from './sharedCards';
import { unlockedDetails } from './unlockedDetails';

const ownRow = ({ Id }: ScanContact) => ({ PartitionKey: getMyContactId(), RowKey: Id });
const theirRow = ({ Id }: ScanContact) => ({ PartitionKey: Id, RowKey: getMyContactId() });

/** Gives each of the two the other's card. Answers whether the attendee has a new card. */
export async function processContact(contact: ScanContact) {
  const written = await tried('Unable to store contact details', async (table) => {
    const DateScanned = (await table.getTime(myScannedContacts())).toISOString();
    const row = { ...ownRow(contact), Details: JSON.stringify(contact), Notes: '', DateScanned };
    return { isNew: await insertOrFind(table, row), DateScanned };
  });
  if (!written) return false;
  const { isNew, DateScanned } = written;
  // Also after an earlier exchange: the app may have been ended in the middle of it.
  const isShared = await tried('Unable to share contact details', () =>
    sharedCards.send({ ...myCardFor(contact), DateScanned, isRepeated: !isNew }),
  );
  if (!isNew) {
    MessageBox.alert(getMessage('Error', 'Error'), alreadyKnownText(contact));
    return false;
  }
  await underMask(() => endsInTime(completeCard(contact, unlockedDetails(contact.Id))));
  if (isShared) {
    MessageBox.alert(
      getMessage('Success', 'Success'),
      getMessage('ContactDetailsSavedSuccessfully', 'Contact details saved successfully'),
    );
  }
  return true;
}

function myCardFor({ Id: recipientId }: ScanContact) {
  const ContactId = getMyContactId();
  const Details = JSON.stringify({ Id: ContactId, ...cardOf(getUserDetails() ?? {}) });
  return { ContactId, EventId: getEventId(), recipientId, Details };
}

/** Whoever shares no address leaves an empty text. */
export const isCompleted = ({ Email }: ScanContact) => typeof Email === 'string';

/**
 * The two have their cards by now: an answer that comes late, or never, costs no more than what it would have told.
 * Answers what the card has got.
 */
export async function completeCard(contact: ScanContact, asking: Promise<Partial<ScanContact> | null>) {
  try {
    const details = await asking;
    if (!details) return null;
    await scannedContactsTable().merge({ ...ownRow(contact), Details: JSON.stringify({ ...contact, ...details }) });
    return details;
  } catch (error) {
    logFailure('Asking for contact details', error);
    return null;
  }
}

/** Takes the attendee's own card back, too. Answers whether the other one's is gone from their list. */
export async function removeContact(contact: ScanContact) {
  const isRemoved = await tried('Unable to remove contact', async (table) => {
    await Promise.all([notebook.sendWaiting(), sharedCards.sendWaiting()]); // what came later would make the rows anew
    await table.delete(ownRow(contact));
    return true;
  });
  if (!isRemoved) return false;
  await tried('Unable to remove shared contact details', (table) => table.delete(theirRow(contact)));
  return true;
}

type Table = ReturnType<typeof scannedContactsTable>;

/** Answers undefined when the attendee has been told of a failure. */
async function tried<Answer>(text: string, work: (table: Table) => Promise<Answer>) {
  try {
    return await underBriefMask(async () => work(scannedContactsTable()));
  } catch (error) {
    tellFailure({ what: 'Exchanging cards', text }, error);
  }
}
