import { getAnyContactInitials, getUserDetails } from '../../core/Helper';
import type { Person } from '../../data/records/people';

/** How people appear to each other. */

export type NameOrder = 'FirstName' | 'LastName';

/** "Ida Bruun", or "Bruun, Ida". A name of one word has neither blank nor comma. */
export function nameOf({ FirstName, LastName }: Person, order: NameOrder = 'FirstName') {
  const [parts, between] = order === 'LastName' ? [[LastName, FirstName], ', '] : [[FirstName, LastName], ' '];
  return parts.filter(Boolean).join(between);
}

export const initialsOf = (person: Person) => person.Initials || getAnyContactInitials(person);

/**
 * The person without what they keep to themselves, whatever the record holds. A record that tells nothing of their
 * choices was made for others to see. Answers the same record when nothing is kept back.
 */
export function asShared<Shown extends Person>(person: Shown): Shown {
  const isShort = person.ConsentGiven === false;
  const keptBack = SHARED.filter(([member, flag]) => person[member] && (isShort || person[flag] === false));
  if (!isShort && keptBack.length === 0) return person;
  const [initial = ''] = person.LastName ?? '';
  return {
    ...person,
    ...Object.fromEntries(keptBack.map(([member]) => [member, null])),
    ...(isShort && { LastName: initial, Department: null, bio: null }),
  };
}

const SHARED = [
  ['Photo', 'SharePhoto'],
  ['Position', 'SharePosition'],
  ['Organization', 'ShareOrganization'],
  ['State', 'SharePrimaryAddress'],
  ['Country', 'SharePrimaryAddress'],
  ['SocialMedia', 'ShareSocialMedia'],
] as const;

/** What the others are to see of the signed-in attendee: for all that is written in their name. */
export function getMyAppearance(): Person {
  const me = getUserDetails();
  if (!me) return {};
  const { Id, FirstName, LastName, Position, Organization, State, Country, SocialMedia, RegistrationTypeGroups } = me;
  const { ConsentGiven, SharePhoto, SharePosition, ShareOrganization, SharePrimaryAddress, ShareSocialMedia } = me;
  return asShared({
    ...{ Id, FirstName, LastName, Position, Organization, State, Country, SocialMedia, RegistrationTypeGroups },
    ...{ ConsentGiven, SharePhoto, SharePosition, ShareOrganization, SharePrimaryAddress, ShareSocialMedia },
    Photo: me.PhotoUri,
    bio: me.Bio,
  });
}

/** What to draw of anybody. The event's lists learn late of the attendee's own changes; this device knows at once. */
export function asShown(person: Person): Person {
  const isMe = Boolean(person.Id) && person.Id === getUserDetails()?.Id;
  return isMe ? { ...person, ...getMyAppearance() } : asShared(person);
}
