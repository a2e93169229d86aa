/*
 * Runs the presence helper against a mocked table and a fake clock. A test follows one or more
 * kinds, or starts the pinging, moves the time on and then looks at the ids or counts the calls.
 * The helper keeps its answers in the module, beyond the end of a test, so the clock jumps a day
 * each time and all followings are ended afterwards.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../../core/app';
import { platformAnswered, platformIsSilent } from '../../core/offline/connection';
import type { MobileAppConfiguration } from '../../core/records';
import { CloudTable } from '../../data/cloud/CloudTable';
import { followOnlineStatus, getOnlineIds, initialize, isPresenceKnown, type PresenceKind } from './StayOnlineHelper';

const MINUTE = 60_000;
const ACCESS = { TableStorageUri: 'tables', TableName: 'online', SasToken: 'read', WriteSasToken: 'write' };

/** The pages of the table's answer; null for one that fails. */
let pages: (string[] | null)[] = [];
/**
 * The pages before a null are handed out before the error, as when a connection breaks halfway.
 */
const read = vi.spyOn(CloudTable.prototype, 'pages').mockImplementation(async function* () {
  for (const ids of pages) {
    if (!ids) throw new Error('No answer');
    yield ids.map((RowKey) => ({ PartitionKey: 'portal', RowKey }));
  }
});
const written = vi.spyOn(CloudTable.prototype, 'insertOrMerge').mockResolvedValue();

let endings: (() => void)[] = [];
const follow = (kind?: PresenceKind) => endings.push(followOnlineStatus(kind));
/**
 * The async variant also lets promises settle, so after(0) is enough for an answer to arrive.
 */
const after = (ms: number) => vi.advanceTimersByTimeAsync(ms);

function leave() {
  for (const end of endings) end();
  endings = [];
}

function signIn(StayOnlineConfiguration: object | null) {
  const UserDetails = { Id: 'me', ServerTimeDiff: 60, StayOnlineConfiguration };
  setAppConfiguration({ MobileAppPreferences: { Id: 'portal' }, UserDetails } as MobileAppConfiguration);
}

/** Each test has a day of its own, so that no answer is left over. */
let day = 0;
beforeEach(() => {
  // The day is far more than the minute for which an answer holds, so the first follow asks anew.
  // The 700 ms show whether the query cuts its time to full seconds.
  vi.useFakeTimers({ now: Date.UTC(2030, 0, ++day, 12, 0, 0, 700) });
  read.mockClear();
  pages = [['ida'], ['mateo']];
  signIn(ACCESS);
});

afterEach(() => {
  leave();
  vi.useRealTimers();
});

it('asks by the server’s clock, and keeps the kinds apart', async () => {
  follow();
  await after(0);
  pages = [['greta']];
  follow('exhibitors');
  await after(0);
  // The server is 60 seconds ahead, at 12:01:00.7. Less 120 seconds for contacts that is 11:59:00,
  // less 30 seconds for exhibitors 12:00:30, both without the fraction.
  expect(read.mock.calls.map(([query]) => query?.condition?.replace(/2030-01-\d\d/, ''))).toEqual([
    "PartitionKey eq 'portal' and SeenOnline gt datetime'T11:59:00.000Z'",
    "PartitionKey eq 'portal' and SeenAsExhibitor gt datetime'T12:00:30.000Z'",
  ]);
  expect([[...getOnlineIds()], [...getOnlineIds('exhibitors')]]).toEqual([['ida', 'mateo'], ['greta']]);
});

it('reads once a minute for all pages together, and not while none is on screen', async () => {
  follow();
  follow();
  await after(MINUTE / 2);
  leave();
  follow();
  // Leaving and following again asks nothing, because the answer is only half a minute old.
  expect(read).toHaveBeenCalledTimes(1);
  pages = [['ida'], null];
  // The answer is now a full minute old and is read again. The second page fails, but "ida" from
  // the first one counts.
  await after(MINUTE / 2);
  expect([...getOnlineIds()]).toEqual(['ida']);
  leave();
  await after(10 * MINUTE);
  expect(read).toHaveBeenCalledTimes(2);
  expect(vi.getTimerCount()).toBe(0);
});

it('shows nobody without a network, and asks as soon as it is back', async () => {
  follow();
  await after(0);
  platformIsSilent();
  expect(getOnlineIds().size).toBe(0);
  // Going offline has also reset the time of the last question, so the next one doesn't wait for
  // the minute to pass.
  platformAnswered();
  await after(0);
  expect(getOnlineIds().size).toBe(2);
});

it('tells an answer that names nobody from none', async () => {
  follow();
  // Both leave the set empty. An empty page is an answer, so everybody is known to be away; a
  // failure before any id leaves nothing known.
  for (const [answer, isKnown] of [
    [[], true],
    [null, false],
  ] as const) {
    pages = [answer && [...answer]];
    await after(MINUTE);
    expect([getOnlineIds().size, isPresenceKnown()]).toEqual([0, isKnown]);
  }
});

it('writes once a minute however often it is started, and nothing where the event has no presence', async () => {
  initialize();
  initialize();
  // Drops the writes that initialize() makes at once. In the two minutes after that, one timer
  // writes twice; a second timer left running would make it four.
  written.mockClear();
  await after(2 * MINUTE);
  expect(written).toHaveBeenCalledTimes(2);
  // The pinging goes on, but without a configuration its ticks write nothing, and following reads
  // nothing.
  signIn(null);
  follow();
  await after(2 * MINUTE);
  expect([written.mock.calls.length, read.mock.calls.length]).toEqual([2, 0]);
});
