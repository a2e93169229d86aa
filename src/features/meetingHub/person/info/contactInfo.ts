/*
 * Fetches the contact details that belong to a connection and turns the untyped reply into plain
 * texts. The request and the conversion are separate functions: the first returns the members with
 * their values unchecked, the second converts each one, so that components needn't deal with
 * missing fields.
 */
import { membersOf, textOf } from '../../../../core/outsideData';
import type { SocialMediaLink } from '../../../../data/records/people';
import * as rest from '../../../../data/rest';

/** What somebody tells those with whom they are connected. Each text may be empty. */
export interface ContactInfo {
  displayName: string;
  position: string;
  organization: string;
  email: string;
  mobileNumber: string;
  officeNumber: string;
  address: string;
  socialMediaLinks: SocialMediaLink[];
}

/** As the platform tells it. */
export async function askForContactInfo(connectionId: string) {
  const json = JSON.stringify({ connectionId });
  const { contact } = await rest.get<{ contact?: unknown }>('Component/GetMeetingHubContactInfo', { json });
  return membersOf(contact);
}

export async function loadContactInfo(connectionId: string): Promise<ContactInfo> {
  // What remains in `others` needs more than `textOf`: the address has members of its own and the
  // links are a list.
  const { displayName, position, organization, email, mobileNumber, officeNumber, ...others } =
    await askForContactInfo(connectionId);
  // Anything but an array counts as no links.
  const links = Array.isArray(others.socialMediaLinks) ? others.socialMediaLinks.map(membersOf) : [];
  return {
    displayName: textOf(displayName),
    position: textOf(position),
    organization: textOf(organization),
    email: textOf(email),
    mobileNumber: textOf(mobileNumber),
    officeNumber: textOf(officeNumber),
    address: addressLines(others.address).join('\n'),
    socialMediaLinks: links.map(({ link, font, color }) => ({
      Link: textOf(link),
      Font: textOf(font),
      Color: textOf(color),
    })),
  };
}

/** Streets, then the town, then the country. */
function addressLines(address: unknown) {
  const { addressLineOne, addressLineTwo, addressLineThree, city, state, postcode, country } = membersOf(address);
  // Empty parts go before joining: '1 High St', '' and 'Floor 2' become '1 High St, Floor 2',
  // without a doubled comma.
  const join = (parts: unknown[], between: string) => parts.map(textOf).filter(Boolean).join(between);
  // Empty lines go as well, so an address without a country has no line break at its end.
  return [
    join([addressLineOne, addressLineTwo, addressLineThree], ', '),
    join([city, state, postcode], ' '),
    textOf(country),
  ].filter(Boolean);
}
