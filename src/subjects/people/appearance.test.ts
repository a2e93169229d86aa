import { expect, it } from 'vitest';
import { setAppConfiguration } from '../../core/app';
import type { MobileAppConfiguration } from '../../core/records';
import { getAnyContactInitials, getMySignature, nameOf } from './appearance';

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

it('takes initials from whole characters and from what names there are', () => {
  const people = [{ FirstName: '𠮷田', LastName: 'de Vries' }, { FirstName: 'Ada', LastName: null }, {}];
  expect(people.map(getAnyContactInitials)).toEqual(['𠮷d', 'A', '']);
});
