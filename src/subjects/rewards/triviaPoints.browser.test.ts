/*
 * Follows the points for one right answer from a silent platform to a reply that gets lost and a
 * second try. The table is replaced by a set of row keys, so the test can tell repeated attempts
 * from repeated rewards.
 */
import { expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../../core/app';
import { platformAnswered, platformIsSilent } from '../../core/offline/connection';
import type { MobileAppConfiguration } from '../../core/records';
import { CloudTable } from '../../data/cloud/CloudTable';
import * as waiting from '../../data/outbox/waiting';
import { RestFailure } from '../../data/rest';
import { followTriviaPoints, rewardRightAnswer } from './triviaPoints';

const A_MINUTE_MS = 60_000;

// Runs for both kinds of row key, the one made from the item and the one made from the claim's own
// id; each must stay the same between tries.
it.each([false, true])('brings points for a timely answer once, however late it is sent', async (IsUniqueByItem) => {
  const game = { Id: 'game', Type: 'Gamification', tableStorageUri: 'tables', gamificationSasToken: 'token' };
  setAppConfiguration({
    TenantAlias: 'lime',
    MobileAppPreferences: { EventId: 'event' },
    MobileAppComponents: [game],
    UserDetails: { Id: 'noor' },
  } as MobileAppConfiguration);
  vi.restoreAllMocks();
  const rows = new Set<string>();
  // The first insert stores the key and then fails; the next one with that key answers false, as
  // for a row that exists.
  const insert = vi.spyOn(CloudTable.prototype, 'insert').mockImplementation(async ({ RowKey }) => {
    if (rows.has(RowKey)) return false;
    rows.add(RowKey);
    throw new RestFailure('Timed out', null, true); // the reply is lost
  });
  vi.spyOn(CloudTable.prototype, 'getTime').mockResolvedValue(new Date());

  platformIsSilent();
  // The clock is set back while the answer is given, and the goal ends at that very moment. Once
  // the clock is restored the goal has been over for a minute, so only the time of the answer can
  // still earn points.
  const now = vi.spyOn(Date, 'now').mockReturnValue(Date.now() - A_MINUTE_MS);
  const EventTimeZoneActiveTo = Date.now();
  const page = { shownGoals: [], readStanding: vi.fn() };
  rewardRightAnswer('game', { Id: 'lime', IsUniqueByItem, RestrictActiveTime: true, EventTimeZoneActiveTo }, page);
  now.mockRestore();
  followTriviaPoints();
  platformAnswered();
  await expect.poll(() => waiting.keysOf('triviaPoints')).toEqual([]);
  // Two inserts, but one refresh of the standing and one row.
  expect([insert, page.readStanding].map(({ mock }) => mock.calls.length)).toEqual([2, 1]);
  expect(rows.size).toBe(1);
});
