/*
 * Covers both ends of an exchange: what `getMyCard` gives away under the attendee's choices, and
 * what `readScannedContacts` accepts from rows that others have written. `signIn` comes first in
 * both tests, as it configures the attendee and the table. It lays the choices over `ME`, where
 * the fields under test are all filled in, so a missing value is due to a choice.
 */
import { expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../../../../core/app';
import type { MobileAppConfiguration } from '../../../../core/records';
import { CloudTable } from '../../../../data/cloud/CloudTable';
import { readScannedContacts } from '../../../../data/scannedContacts';
import { getMyCard } from './myCard';

const ME = {
  ...{ Id: 'me', ContactIdentifier: '7', FirstName: 'Ida', LastName: 'Bruun', Organization: 'Studio' },
  ...{ Email: 'ida@example.com', Mobile: '1', WorkPhone: '2', City: 'Copenhagen', ScanContactsSasToken: 'token' },
};

const signIn = (choices: object) =>
  setAppConfiguration({
    MobileAppComponents: [{ Id: 'cards', scanContactsSasToken: 'token', tableStorageUri: 'tables' }],
    MobileAppPreferences: { EventId: 'event' },
    UserDetails: { ...ME, ...choices },
  } as unknown as MobileAppConfiguration);

// A flag that isn't named is undefined. That withholds the email and the phones, but not the
// organization, which only an explicit false hides: the second case still gives 'Studio'. Without
// consent the last name shrinks to 'B', and the other flags no longer count.
it.each([
  [{ ConsentGiven: true, SharePrimaryEmail: true, ShareOrganization: false }, ['Bruun', 'ida@example.com']],
  [{ ConsentGiven: true, ShareMobilePhone: true, SharePrimaryAddress: true }, ['Bruun', 'Studio', '1', 'Copenhagen']],
  [{ ConsentGiven: false, SharePrimaryEmail: true, ShareWorkPhone: true }, ['B']],
])('hands over no more than is shared with %o', (choices, given) => {
  signIn(choices);
  const { LastName, Organization, Email, Mobile, WorkPhone, City } = getMyCard();
  expect([LastName, Organization, Email, Mobile, WorkPhone, City].filter(Boolean)).toEqual(given);
});

it('takes from a card that anybody may have written only what a card holds', async () => {
  signIn({});
  const card = {
    Id: 'another',
    FirstName: 'Mateo',
    LastName: { toString: 'x' },
    SocialMedia: [{ Link: 1 }, null],
    x: 1,
  };
  const rows = ['no card', 'null', JSON.stringify(card)].map((Details, row) => ({ RowKey: `${row}`, Details }));
  vi.spyOn(CloudTable.prototype, 'all').mockResolvedValue(rows.map((row) => ({ PartitionKey: 'me', ...row })));
  const [contact, ...others] = await readScannedContacts();
  // Neither text that isn't JSON nor a JSON null makes a card, so one of the three rows is left.
  // Its id is the row key '2', not the 'another' that the card claims.
  expect(others).toEqual([]);
  expect(contact).toMatchObject({ Id: '2', FirstName: 'Mateo', LastName: null, SocialMedia: [{}, {}] });
  expect(contact).not.toHaveProperty('x');
});
