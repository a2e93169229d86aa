import { membersOf, textOf } from '../../../../core/outsideData';
import type { MeetingHubConnection } from '../../../../data/records/meetings';
import type { ScanContact } from '../../../../data/records/people';
import { getOtherContact } from '../../../../subjects/contacts/contacts';
import { getConnectionByContactId, isAccepted, isAsked } from '../../../../subjects/meetingHub/MeetingHubHelper';
import { accept } from '../../person/connection/connecting';
import { askForContactInfo } from '../../person/info/contactInfo';
import { connectByScan } from '../scan/scanAndConnect';

/**
 * What somebody keeps for those whom they meet, such as their e-mail address. The platform tells it to those who are
 * connected in the meeting hub, so the scan connects the two. Null while they are not: who isn't in the hub can't be, and
 * an own request waits for its answer.
 */
export async function unlockedDetails(contactId: string): Promise<Partial<ScanContact> | null> {
  if (!(await getOtherContact(contactId))) return null;
  return sharedDetails(await connect(contactId));
}

/** The same of somebody whose card the attendee has already: nobody is connected by it. */
export const sharedDetails = async (connection: MeetingHubConnection | undefined) =>
  connection && isAccepted(connection) ? detailsIn(await askForContactInfo(connection.connectionId)) : null;

async function connect(contactId: string) {
  const known = getConnectionByContactId(contactId) ?? (await connectByScan(contactId));
  return isAsked(known) ? accept(known) : known;
}

function detailsIn({ email, mobileNumber, officeNumber, address }: Record<string, unknown>) {
  const { addressLineOne, addressLineTwo, addressLineThree, city, postcode } = membersOf(address);
  return {
    Email: textOf(email),
    Mobile: textOf(mobileNumber),
    WorkPhone: textOf(officeNumber),
    AddressLine1: textOf(addressLineOne),
    AddressLine2: textOf(addressLineTwo),
    AddressLine3: textOf(addressLineThree),
    City: textOf(city),
    PostCode: textOf(postcode),
  };
}
