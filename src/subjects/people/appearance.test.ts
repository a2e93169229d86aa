/*
 * Checks what others get to see of a person: the signature beside the attendee's own posts, the
 * single members somebody can keep back, and the initials. The signature cases put the attendee
 * into the app configuration first, because it is read from there.
 */
import { expect, it } from 'vitest';
import { setAppConfiguration } from '../../core/app';
import type { MobileAppConfiguration } from '../../core/records';
import type { Person } from '../../data/records/people';
import { asShown, getAnyContactInitials, getMySignature, nameOf } from './appearance';

// Consent that is missing gives the same as consent refused: the last name shrinks to "B" and the
// photo goes, even where SharePhoto is true.
it.each([
  [{ ConsentGiven: true }, 'Ida Bruun', 'photo'],
  [{ ConsentGiven: true, SharePhoto: false }, 'Ida Bruun', null],
  [{ ConsentGiven: false, SharePhoto: true }, 'Ida B', null],
  [{}, 'Ida B', null],
])('signs a post or a question with %o', (choices, name, photo) => {
  const UserDetails = { Id: '1', FirstName: 'Ida', LastName: 'Bruun', PhotoUri: 'photo', ...choices };
  setAppConfiguration({ UserDetails } as MobileAppConfiguration);
  expect([nameOf(getMySignature()), getMySignature().Photo]).toEqual([name, photo]);
});

it.each([
  ['SocialMedia', 'ShareSocialMedia'],
  ['Photo', 'SharePhoto'],
  ['Position', 'SharePosition'],
  ['Organization', 'ShareOrganization'],
  ['State', 'SharePrimaryAddress'],
  ['Country', 'SharePrimaryAddress'],
] as const)('shows no %s of somebody who keeps it to themselves', (member, flag) => {
  // This Id isn't that of the signed-in attendee, so asShown goes by the choices in the record
  // itself.
  const person: Person = { Id: '2', [member]: member === 'SocialMedia' ? [{ Link: 'ida', Font: '' }] : 'x' };
  const shownWith = (choices: Person) => asShown({ ...person, ...choices })[member];
  expect([{ [flag]: false }, { ConsentGiven: false }].map(shownWith)).toEqual([null, null]);
  expect([{}, { [flag]: true }].map(shownWith)).toEqual([person[member], person[member]]);
});

// "𠮷" takes two UTF-16 units, so cutting by index would leave half a character.
it('takes initials from whole characters and from what names there are', () => {
  const people = [{ FirstName: '𠮷田', LastName: 'de Vries' }, { FirstName: 'Ada', LastName: null }, {}];
  expect(people.map(getAnyContactInitials)).toEqual(['𠮷d', 'A', '']);
});
