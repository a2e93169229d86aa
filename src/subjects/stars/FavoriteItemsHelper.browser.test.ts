/*
 * Checks how stars reach the platform: after a time without a network, against a later choice made
 * elsewhere, and when the platform refuses. The methods of CloudTable are replaced by ones that
 * work on rows in memory, while the helper and its outbox are the real ones. The helper is
 * initialised once for all tests and keeps its stars between them, so each test uses items of its
 * own.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../../core/app';
import * as MessageBox from '../../core/MessageBox';
import { platformAnswered, platformIsSilent } from '../../core/offline/connection';
import type { MobileAppConfiguration } from '../../core/records';
import { CloudTable } from '../../data/cloud/CloudTable';
import * as waiting from '../../data/outbox/waiting';
import { RestFailure } from '../../data/rest';
import { init, isStarred, toggle } from './FavoriteItemsHelper';

vi.mock('../../core/MessageBox');
vi.mock('../../login/attendeeData', () => ({ refreshAttendee: async () => {} }));

interface Row {
  RowKey: string;
  Enabled: boolean;
  Timestamp: string;
}

/** As the platform holds them. */
let rows: Row[] = [];
const written: string[] = [];
/** Of the next requests to write. */
const failures: Error[] = [];

/**
 * Keeps one row per key and stamps it with the present time, which the helper compares with the
 * time of a waiting wish.
 */
const write = (RowKey: string, Enabled: boolean) => {
  rows = [...rows.filter((row) => row.RowKey !== RowKey), { RowKey, Enabled, Timestamp: new Date().toISOString() }];
};
// The query's condition is ignored; only its demand for enabled rows is imitated.
vi.spyOn(CloudTable.prototype, 'all').mockImplementation(async () => rows.filter((row) => row.Enabled) as never);
vi.spyOn(CloudTable.prototype, 'get').mockImplementation(
  async ({ RowKey }) => (rows.find((row) => row.RowKey === RowKey) ?? null) as never,
);
// A waiting failure is used up first, and that request leaves no trace in rows or written.
vi.spyOn(CloudTable.prototype, 'insertOrMerge').mockImplementation(async ({ RowKey, Enabled }) => {
  const failure = failures.shift();
  if (failure) throw failure;
  written.push(`${RowKey} ${Enabled}`);
  write(RowKey, Boolean(Enabled));
});

const UserDetails = { Id: 'ida', TableStorageUriKelmora: 'tables', FavoritesTableSasToken: 'token' };
setAppConfiguration({ MobileAppPreferences: { EventId: 'event' }, UserDetails } as MobileAppConfiguration);
// Has to come after the configuration, from which the helper takes the table's address and key.
await init();

/**
 * The name has to be the one that the helper gives its outbox.
 */
const keysWaiting = () => waiting.keysOf('unsentStars');
const stars = (...ids: string[]) => ids.filter((Id) => isStarred({ Id })).join(' ');

beforeEach(() => {
  written.length = 0;
});

it('sends the last wish about each item once there is a network', async () => {
  platformIsSilent();
  // Five wishes: talk on, tour on, tour off, talk off, talk on. Only the third and the fifth are
  // the last of their item, so two rows are written, the tour's first.
  for (const Id of ['talk', 'tour', 'tour', 'talk', 'talk']) await toggle({ Id });
  expect(stars('talk', 'tour')).toBe('talk');
  expect(written).toEqual([]);

  platformAnswered();
  await expect.poll(keysWaiting).toEqual([]);
  expect(written).toEqual(['tour false', 'talk true']);
  expect(stars('talk', 'tour')).toBe('talk');
});

it('leaves a later choice of another device as it is', async () => {
  platformIsSilent();
  // Both wishes are dated two minutes back, beyond the minute that the helper allows for clocks
  // that differ, so it looks at the row before writing.
  const now = vi.spyOn(Date, 'now').mockReturnValue(Date.now() - 120_000);
  for (const Id of ['lunch', 'dinner']) await toggle({ Id });
  now.mockRestore();
  // This row is newer than the wish for lunch, which is therefore dropped and the stars read anew.
  // Dinner has no row, so its wish is written.
  write('lunch', false);

  platformAnswered();
  await expect.poll(keysWaiting).toEqual([]);
  expect(written).toEqual(['dinner true']);
  expect(stars('lunch', 'dinner')).toBe('dinner');
});

it.each([
  ['because the key has expired', 1, 'ride', 0],
  ['for good', 2, '', 1],
])('when the platform refuses a star %s', async (_, times, shown, told) => {
  rows = [];
  await init();
  vi.mocked(MessageBox.alert).mockClear();
  // With one refusal the helper refreshes the attendee and its second attempt succeeds. With two,
  // that attempt fails as well, so the star is taken back and the attendee is told once.
  failures.push(...Array(times).fill(new RestFailure('Authentication Failed', 403, false)));
  await toggle({ Id: 'ride' });
  await expect.poll(keysWaiting).toEqual([]);
  expect([stars('ride'), vi.mocked(MessageBox.alert).mock.calls.length]).toEqual([shown, told]);
});
