/*
 * Turns the attendee's record into the card that others receive, leaving out details that are
 * switched off.
 */
import type { UserDetails } from '../../core/records';
import type { ScanContact } from '../../data/records/people';
import { initialOf } from '../../data/stores/headings';

/** What the attendee hands to those whom they meet: only details whose switch is on. */
export function cardOf(attendee: Partial<UserDetails>): Omit<ScanContact, 'Id'> {
  const { ContactIdentifier, FirstName, LastName, RegistrationTypeGroups } = attendee;
  const named = { ContactId: ContactIdentifier, FirstName, RegistrationTypeGroups };
  // Only an explicit false is a refusal; undefined goes on to the switches. After a refusal no
  // switch is looked at, and "Bruun" is cut to "B".
  if (attendee.ConsentGiven === false) return { ...named, LastName: initialOf(LastName) };
  const { AddressLine1, AddressLine2, AddressLine3, City, State, Country, PostCode } = attendee;
  // Spreading a switch that is false or undefined adds nothing, so a detail held back has no key
  // on the card at all. The address has one switch for all its parts.
  return {
    ...named,
    LastName,
    Website: attendee.Website,
    ...(attendee.SharePosition && { Position: attendee.Position }),
    ...(attendee.ShareOrganization && { Organization: attendee.Organization }),
    ...(attendee.SharePhoto && { Photo: attendee.PhotoUri }),
    ...(attendee.ShareSocialMedia && { SocialMedia: attendee.SocialMedia }),
    ...(attendee.SharePrimaryEmail && { Email: attendee.Email }),
    ...(attendee.ShareMobilePhone && { Mobile: attendee.Mobile }),
    ...(attendee.ShareWorkPhone && { WorkPhone: attendee.WorkPhone }),
    ...(attendee.SharePrimaryAddress && { AddressLine1, AddressLine2, AddressLine3, City, State, Country, PostCode }),
  };
}
