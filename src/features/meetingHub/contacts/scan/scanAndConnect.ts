import { getMessage } from '../../../../core/app';
import { getMyContactId } from '../../../../core/attendee';
import { scanCode } from '../../../../core/device/capture';
import { getEventId } from '../../../../core/event';
import * as MessageBox from '../../../../core/MessageBox';
import { underBriefMask } from '../../../../core/waiting/underMask';
import type { MeetingHubContact } from '../../../../data/records/meetings';
import { tellRefusal } from '../../../../data/tellRefusal';
import { getConnectionByContactId, isAccepted } from '../../../../subjects/meetingHub/MeetingHubHelper';
import { accept } from '../../person/connection/connecting';
import { findByCode, findHubContact } from './contactCode';
import { alreadyKnownText, confirmAdding, tellAdded, tellNotFound } from './scanMessages';

/** Two who stand in front of each other connect at once: nobody has to answer a request. */
export async function scanAndConnect() {
  const code = await scanCode({ actionPrompt: true });
  if (!code) return;
  const named = await findHubContact(code);
  const contact = named && findByCode(code, [named]);
  if (!contact) return tellNotFound();
  // Whoever has asked already gets their answer on their own page.
  if (getConnectionByContactId(contact.Id)) return tellKnown(contact);
  if (await confirmAdding(contact)) await createScannedContactConnection(contact);
}

/** Answers the request in place of a connection when one of the two has asked before. */
export const connectByScan = (contactId: string) =>
  accept({
    eventId: getEventId(),
    fromContactId: getMyContactId(),
    toContactId: contactId,
    isAttendeeAppScan: true,
  });

/** Without the title of questions, which an event may word as one: there is nothing to answer. */
const tellKnown = (contact: MeetingHubContact) => MessageBox.alert('', alreadyKnownText(contact));

async function createScannedContactConnection(contact: MeetingHubContact) {
  try {
    const connection = await underBriefMask(() => connectByScan(contact.Id));
    if (isAccepted(connection)) tellAdded(contact);
    else tellKnown(contact); // they have asked in the same moment
  } catch (error) {
    const text = getMessage('UnableToMakeConnection', 'Unable to make Connection');
    tellRefusal({ what: 'Connecting by a code', text }, error);
  }
}
