import { getUserDetails } from '../../core/attendee';
import { getMySignature } from '../people/appearance';

/** How the attendee is introduced to a session's host and audience: with no more than they have agreed to share. */
export function getContactDetails() {
  const { Id, FirstName, LastName, Organization, State, Country, Photo } = getMySignature();
  const { ContactIdentifier, Title } = getUserDetails() ?? {};
  return { Id, ContactIdentifier, Title, FirstName, LastName, Organization, State, Country, PhotoUri: Photo ?? '' };
}
