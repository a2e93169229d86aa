import { Outbox } from '../../../../data/outbox/Outbox';
import { scannedContactsTable } from '../../../../data/scannedContacts';
import { checkIfRewardAvailable, rewardOtherContact } from '../../../../subjects/rewards/GamificationHelper';

/** The attendee's card, for somebody whose card they have. */
interface SharedCard {
  ContactId: string;
  EventId: string;
  recipientId: string;
  /** The card as JSON text. */
  Details: string;
  DateScanned: string;
  /** The two may have exchanged their cards, and their points, before. */
  isRepeated: boolean;
}

const GOAL = 'ContactScanExchangeContactInformation';

/** The second half of an exchange, however long it takes. Both get their points when both have their cards. */
export const sharedCards = new Outbox<SharedCard>({
  name: 'sharedCards',
  async deliver({ ContactId, recipientId, Details, DateScanned, isRepeated }) {
    const row = { PartitionKey: recipientId, RowKey: ContactId, Details, Notes: '', DateScanned };
    const isNew = await scannedContactsTable().insert(row); // whoever has the attendee's card already keeps it
    if (isRepeated && !isNew) return;
    checkIfRewardAvailable(GOAL, recipientId);
    rewardOtherContact(GOAL, recipientId);
  },
});
