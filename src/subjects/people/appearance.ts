import { getUserDetails } from '../../core/attendee';
import type { Person } from '../../data/records/people';
import { initialOf } from '../../data/stores/headings';
import { asShared } from './asShared';

/** How people appear to each other. */

export type NameOrder = 'FirstName' | 'LastName';

/** "Ida Bruun", or "Bruun, Ida". A name of one word has neither blank nor comma. */
export function nameOf({ FirstName, LastName }: Person, order: NameOrder = 'FirstName') {
  const [parts, between] = order === 'LastName' ? [[LastName, FirstName], ', '] : [[FirstName, LastName], ' '];
  return parts.filter(Boolean).join(between);
}

export const getMyDisplayName = () => nameOf(getUserDetails() ?? {});

export const initialsOf = (person: Person) => person.Initials || getAnyContactInitials(person);
export const getAnyContactInitials = ({ FirstName, LastName }: Person) => initialOf(FirstName) + initialOf(LastName);

/** What the others are to see of the signed-in attendee: for all that is written in their name. */
export function getMyAppearance(): Person {
  const me = getUserDetails();
  if (!me) return {};
  const { Id, FirstName, LastName, Position, Organization, State, Country, SocialMedia, RegistrationTypeGroups } = me;
  const { ConsentGiven, SharePhoto, SharePosition, ShareOrganization, SharePrimaryAddress, ShareSocialMedia } = me;
  return asShared({
    Id,
    FirstName,
    LastName,
    Position,
    Organization,
    State,
    Country,
    SocialMedia,
    RegistrationTypeGroups,
    ConsentGiven,
    SharePhoto,
    SharePosition,
    ShareOrganization,
    SharePrimaryAddress,
    ShareSocialMedia,
    Photo: me.PhotoUri,
    bio: me.Bio,
  });
}

/** What stands beside a post or a question, for everybody to read. A consent that is not on record counts as refused. */
export function getMySignature(): Person {
  const me = getMyAppearance();
  return me.ConsentGiven ? me : { ...me, LastName: initialOf(me.LastName), Photo: null };
}

/** What to draw of anybody. The event's lists learn late of the attendee's own changes; this device knows at once. */
export function asShown(person: Person): Person {
  const isMe = Boolean(person.Id) && person.Id === getUserDetails()?.Id;
  return isMe ? { ...person, ...getMyAppearance() } : asShared(person);
}
