/*
 * Builds the card that the attendee gives to others, from their own record and their appearance,
 * adding contact details only where a flag allows it.
 */
import { getUserDetails } from '../../../../core/attendee';
import type { ScanContact } from '../../../../data/records/people';
import { getMyAppearance } from '../../../../subjects/people/appearance';

/** What the attendee hands over: no more than they share. */
export function getMyCard(): ScanContact {
  const me = getUserDetails();
  if (!me) throw new Error('Nobody is signed in');
  const { FirstName, LastName, Position, Organization, Photo, SocialMedia, RegistrationTypeGroups } = getMyAppearance();
  const named = { Id: me.Id, ContactId: me.ContactIdentifier, FirstName, LastName, RegistrationTypeGroups };
  // Only an explicit false ends here; with undefined, the flags below still decide.
  if (me.ConsentGiven === false) return named;
  const { AddressLine1, AddressLine2, AddressLine3, City, State, Country, PostCode } = me;
  // Spreading a flag that is false or undefined adds nothing, so an unshared field is absent
  // rather than empty.
  return {
    ...named,
    ...{ Position, Organization, Photo, SocialMedia, Website: me.Website },
    ...(me.SharePrimaryEmail && { Email: me.Email }),
    ...(me.ShareMobilePhone && { Mobile: me.Mobile }),
    ...(me.ShareWorkPhone && { WorkPhone: me.WorkPhone }),
    ...(me.SharePrimaryAddress && { AddressLine1, AddressLine2, AddressLine3, City, State, Country, PostCode }),
  };
}
