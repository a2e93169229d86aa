import { expect, it } from 'vitest';
import { Exhibitor } from '../records/exhibitors';
import { listIn } from './componentList';

it.each<[object, object]>([
  [{ Organization: 42 }, { Organization: '42' }],
  [{ Profile: { text: 'Trains' } }, { Profile: '' }],
  [{ Contacts: [{ Id: 7, FirstName: 7 }, null] }, { Contacts: [{ Id: 7, FirstName: '7' }, null] }],
  [{ Contacts: 'none' }, { Contacts: null }],
  [{ MarketingIds: ['a', 5] }, { MarketingIds: ['a', 5] }],
  [
    { Rank: 1, Country: null, Undeclared: 3 },
    { Rank: 1, Country: null, Undeclared: 3 },
  ],
])('reads %j as %j', (sent, read) => {
  expect(listIn([{ Id: 'a', ...sent }], { record: Exhibitor })).toEqual([{ Id: 'a', ...read }]);
});
