/*
 * Turns an account or a directory entry into the card that another attendee gets to see. Accounts
 * decide detail by detail, while other entries get a mail address made from their name and one
 * fixed phone number.
 */
import { asShared } from '../../../src/subjects/people/asShared';
import type { Account, DirectoryEntry } from '../../EventContent';
import { plainName } from '../../event/ids';

/** What somebody tells those with whom they are connected: as much as they have chosen to share. */
export function contactInfoOf(details: Account['details']) {
  // The contact details further down are read from details itself and not from shown, so each of
  // them needs its own isShared check.
  const shown = asShared(details);
  // Silence counts as a yes, and just an explicit false hides something. With ConsentGiven unset
  // and ShareMobilePhone false, the mail address is given and the mobile number is null. With
  // ConsentGiven false, all four are null.
  const isShared = (detail: 'PrimaryEmail' | 'MobilePhone' | 'WorkPhone' | 'PrimaryAddress') =>
    details.ConsentGiven !== false && details[`Share${detail}`] !== false;
  return {
    displayName: `${shown.FirstName ?? ''} ${shown.LastName ?? ''}`.trim(),
    position: shown.Position,
    organization: shown.Organization,
    email: isShared('PrimaryEmail') ? details.Email : null,
    mobileNumber: isShared('MobilePhone') ? details.Mobile : null,
    officeNumber: isShared('WorkPhone') ? details.WorkPhone : null,
    address: isShared('PrimaryAddress')
      ? {
          addressLineOne: details.AddressLine1,
          addressLineTwo: details.AddressLine2,
          addressLineThree: details.AddressLine3,
          city: details.City,
          state: details.State,
          postcode: details.PostCode,
          country: details.Country,
        }
      : null,
    socialMediaLinks: (shown.SocialMedia ?? []).map(({ Link, Font, Color }) => ({
      link: Link,
      font: Font,
      color: Color,
    })),
  };
}

/** Somebody who never signs in on this platform still has an address. */
export const infoOfOthers = ({ DisplayName, Organization, Country }: DirectoryEntry) => ({
  displayName: DisplayName,
  organization: Organization,
  email: `${plainName(DisplayName)}@example.com`,
  mobileNumber: '+45 70 00 04 00',
  address: { country: Country },
  socialMediaLinks: [],
});
