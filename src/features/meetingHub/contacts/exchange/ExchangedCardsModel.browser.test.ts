/*
 * Tests the model of exchanged cards with a table and a platform that are mocked. `rows` plays the
 * table: `all` reads from it and `merge` writes to it, so a test can add somebody's card there or
 * see what the model has written back. The setup leaves one card, greta's, without an address. The
 * first two tests set `connections` before they show the model, because the connection decides
 * whether a card may be completed.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../../../../core/app';
import * as MessageBox from '../../../../core/MessageBox';
import type { MobileAppConfiguration } from '../../../../core/records';
import { storeComponentData } from '../../../../data/ComponentDataHelper';
import { CloudTable } from '../../../../data/cloud/CloudTable';
import type { MeetingHubConnection } from '../../../../data/records/meetings';
import { Card } from '../../../../navigation/cards/Card';
import { connections } from '../../../../subjects/meetingHub/MeetingHubHelper';
import { ExchangedCardsModel } from './ExchangedCardsModel';

// The real functions still run, but their calls are recorded, which lets the last test look at the
// text of the alert.
vi.mock('../../../../core/MessageBox', { spy: true });

/** The attendee's rows in the table, by the other one's contact id. */
let rows: Record<string, string>;
let model: ExchangedCardsModel;

/**
 * The attendee has asked greta, so it is her acceptance that unlocks the address.
 */
const standing = (connectionStatus: MeetingHubConnection['connectionStatus']) => [
  { connectionId: 'pair', fromContactId: 'me', toContactId: 'greta', connectionStatus },
];

beforeEach(async () => {
  const box = { Id: 'box', Type: 'ScanContacts', scanContactsSasToken: '?sig=1', tableStorageUri: location.origin };
  setAppConfiguration({
    WebApiUri: location.origin,
    MobileAppComponents: [{ Id: 'hub', Type: 'ScanContacts', ComponentDataField: 'MeetingHubContacts' }, box],
    MobileAppPreferences: { EventId: 'event' },
    UserDetails: { Id: 'me', ScanContactsSasToken: '?sig=2' },
    Messages: { UnableToFetchScannedContacts: 'No cards' },
  } as unknown as MobileAppConfiguration);
  await storeComponentData('MeetingHubContacts-hub', JSON.stringify([{ Id: 'greta' }]));
  // A card without an `Email` text counts as not completed, which is what the first test starts
  // from.
  rows = { greta: '{}' };
  const table = CloudTable.prototype;
  vi.spyOn(table, 'all').mockImplementation(async () =>
    Object.entries(rows).map(([RowKey, Details]) => ({ PartitionKey: 'me', RowKey, Details })),
  );
  vi.spyOn(table, 'merge').mockImplementation(async ({ RowKey, Details }) => {
    rows[RowKey] = String(Details);
  });
  vi.stubGlobal('fetch', async () => Response.json({ data: { contact: { email: 'greta@example.com' } } }));
  const card = new Card({ id: 'box', component: { ...box, Heading: 'Card Box' } }, () => null);
  card.shown.value = true;
  model = new ExchangedCardsModel(card);
});

const emails = () => model.store.records.map(({ Id, Email }) => [Id, Email]);

it('completes a card when the other one accepts the connection', async () => {
  connections.value = standing('Pending');
  await model.onShow();
  expect(emails()).toEqual([['greta', null]]);
  // Nothing is read or shown anew here: the change of the signal alone has to set the model to
  // work. That work is asynchronous, hence the polling.
  connections.value = standing('Accepted');
  await expect.poll(emails).toEqual([['greta', 'greta@example.com']]);
  // The address must reach the table too, or the next reading would bring back the card without
  // it.
  expect(rows.greta).toContain('greta@example.com');
});

it('has the card of whoever has scanned the attendee’s code', async () => {
  connections.value = [];
  await model.onShow();
  model.tab.value = 'scan';
  // The row appears while another tab is open, as it would when mateo scans the code. Returning to
  // 'contacts' is what makes the model read the table again.
  rows.mateo = '{"Email":"mateo@example.com"}';
  model.tab.value = 'contacts';
  await expect.poll(() => emails().length).toBe(2);
});

it('says that the cards can’t be read', async () => {
  vi.spyOn(CloudTable.prototype, 'all').mockRejectedValue(new Error('Gone'));
  await model.onRefresh();
  expect(MessageBox.alert).toHaveBeenLastCalledWith(expect.anything(), 'No cards', expect.anything());
});
