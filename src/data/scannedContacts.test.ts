/*
 * Puts rows in place of the cloud table's and checks what the reader of exchanged cards makes of
 * them.
 */
import { expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../core/app';
import type { MobileAppConfiguration } from '../core/records';
import { CloudTable } from './cloud/CloudTable';
import { readScannedContacts } from './scannedContacts';

it('takes from a card that anybody may have written only what a card holds', async () => {
  setAppConfiguration({
    MobileAppComponents: [{ Id: 'cards', scanContactsSasToken: 'token', tableStorageUri: 'tables' }],
    MobileAppPreferences: { EventId: 'event' },
    UserDetails: { Id: 'me', ScanContactsSasToken: 'token' },
  } as unknown as MobileAppConfiguration);
  // Turning this last name into text would throw, since its `toString` is no function.
  const card = {
    Id: 'another',
    FirstName: 'Mateo',
    LastName: { toString: 'x' },
    SocialMedia: [{ Link: 1 }, null],
    x: 1,
  };
  // The row keys are 0, 1 and 2. Only the last row holds an object, so one contact remains, under
  // its row key instead of the card's own id.
  const rows = ['no card', 'null', JSON.stringify(card)].map((Details, row) => ({ RowKey: `${row}`, Details }));
  vi.spyOn(CloudTable.prototype, 'all').mockResolvedValue(rows.map((row) => ({ PartitionKey: 'me', ...row })));
  const [contact, ...others] = await readScannedContacts();
  expect(others).toEqual([]);
  // Entries of a list stay even when nothing in them is text: both become empty objects.
  expect(contact).toMatchObject({ Id: '2', FirstName: 'Mateo', LastName: null, SocialMedia: [{}, {}] });
  expect(contact).not.toHaveProperty('x');
});
