/*
 * Pins down how listIn fits arriving records to the example of their record type, as pairs of what
 * was sent and what is read.
 */
import { expect, it } from 'vitest';
import { ResourceGalleryDocument } from '../records/content';
import { Exhibitor } from '../records/exhibitors';
import { listIn } from './componentList';

// Numbers become texts where texts are declared, an object there becomes an empty text, and a text
// in place of a list becomes null. Ids such as 7 and 5 stay numbers, and undeclared members stay
// as sent.
it.each<[object, object]>([
  [{ Organization: 42 }, { Organization: '42' }],
  [{ Profile: { text: 'Trains' } }, { Profile: '' }],
  [{ Contacts: [{ Id: 7, FirstName: 7 }, null] }, { Contacts: [{ Id: 7, FirstName: '7' }, null] }],
  [{ Contacts: 'none' }, { Contacts: null }],
  [
    { Contacts: [{ Id: 'i', RegistrationTypeGroups: [{ RegistrationTypeGroupId: 5, Name: 2026 }] }] },
    { Contacts: [{ Id: 'i', RegistrationTypeGroups: [{ RegistrationTypeGroupId: 5, Name: '2026' }] }] },
  ],
  [{ MarketingIds: ['a', 5] }, { MarketingIds: ['a', 5] }],
  [
    { Rank: 1, Country: null, Undeclared: 3 },
    { Rank: 1, Country: null, Undeclared: 3 },
  ],
])('reads %j as %j', (sent, read) => {
  expect(listIn([{ Id: 'a', ...sent }], { record: Exhibitor })).toEqual([{ Id: 'a', ...read }]);
});

// A lone 'Trees' is wrapped, a list isn't nested again, and 42 inside it becomes '42'.
it('reads a single text as a list of one where texts are declared', () => {
  const sent = [{ Id: 'a', Keywords: 'Trees', Organizations: ['Kerb', 42] }];
  const read = [{ Id: 'a', Keywords: ['Trees'], Organizations: ['Kerb', '42'] }];
  expect(listIn(sent, { record: ResourceGalleryDocument })).toEqual(read);
});
