import { getMeetingHub } from '../../../../core/event';
import { logFailure } from '../../../../core/log';
import { membersOf, textOf } from '../../../../core/outsideData';
import type { ScanContact } from '../../../../data/records/people';
import { getConnectionByContactId, isAccepted } from '../../../../subjects/meetingHub/MeetingHubHelper';
import { askForContactInfo } from '../../person/info/contactInfo';
import { connectByScan } from '../scan/scanAndConnect';

/**
 * What somebody keeps for those whom they meet, such as their e-mail address. The platform tells it to those who are
 * connected, so the scan connects the two. Without an answer the card says what everybody may know.
 */
export async function unlockedDetails(contactId: string): Promise<Partial<ScanContact>> {
  if (!getMeetingHub()) return {};
  try {
    const connection = getConnectionByContactId(contactId) ?? (await connectByScan(contactId));
    return isAccepted(connection) ? detailsIn(await askForContactInfo(connection.connectionId)) : {};
  } catch (error) {
    logFailure('Asking for contact details', error);
    return {};
  }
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
