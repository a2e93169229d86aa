import type { Person } from '../../data/records/people';

/**
 * The person without what they keep to themselves, whatever the record holds. A record that tells nothing of their
 * choices was made for others to see. Answers the same record when nothing is kept back.
 */
export function asShared<Shown extends Person>(person: Shown): Shown {
  const isShort = person.ConsentGiven === false;
  const keptBack = SHARED.filter(([member, flag]) => person[member] && (isShort || person[flag] === false));
  if (!isShort && keptBack.length === 0) return person;
  const [initial = ''] = person.LastName ?? '';
  const [sortInitial = ''] = person.SortLastName ?? '';
  return {
    ...person,
    ...Object.fromEntries(keptBack.map(([member]) => [member, null])),
    ...(isShort && { LastName: initial, SortLastName: sortInitial, Department: null, bio: null, Bio: null }),
  };
}

const SHARED = [
  ['Photo', 'SharePhoto'],
  ['Position', 'SharePosition'],
  ['Organization', 'ShareOrganization'],
  ['SortOrganization', 'ShareOrganization'],
  ['State', 'SharePrimaryAddress'],
  ['Country', 'SharePrimaryAddress'],
  ['SocialMedia', 'ShareSocialMedia'],
] as const;
