/*
 * Checks the limits on rewards in both places that enforce them: the app's `claimReward`, which
 * writes rows itself, and the platform's `Game`. One platform is started for the whole run and its
 * rows stay between tests, so the app's tests make a new goal each time and count the rows of that
 * goal alone. Some cases replace a table method once, to force an order of events that would
 * otherwise depend on timing.
 */
import { afterAll, afterEach, beforeAll, describe, expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../../../src/core/app';
import * as MessageBox from '../../../src/core/MessageBox';
import type { MobileAppComponent } from '../../../src/core/records';
import { CloudTable } from '../../../src/data/cloud/CloudTable';
import { where } from '../../../src/data/cloud/values';
import type { Gamification } from '../../../src/data/records/gamification';
import { claimReward } from '../../../src/subjects/rewards/claim/claimReward';
import { goalIdOf } from '../../event/pages/leafHunt';
import { type Platform, startPlatform } from '../../startPlatform';
import { StorageTokens } from '../../storage/StorageTokens';
import { READ } from '../../storage/sharedAccess';
import { gamificationFeature } from './gamificationFeature';

/** Both writers of rewards, the app and the platform, against the real storage. */

vi.setConfig({ hookTimeout: 30_000 });
vi.mock('../../../src/core/MessageBox', () => ({ alert: vi.fn() }));
vi.mock('../../../src/core/offline/connection', () => ({ isOnline: () => true, doubtPlatform() {} }));

let platform: Platform;
let tokens: StorageTokens;
let game: MobileAppComponent;
let people: Record<string, string>;

beforeAll(async () => {
  platform = await startPlatform();
  tokens = new StorageTokens(platform.origin, platform.event.configuration);
  const access = { tableStorageUri: tokens.tableUri, gamificationSasToken: tokens.table('gr', READ) };
  game = { Id: 'game', Type: 'Gamification', Heading: '', ...access };
  people = Object.fromEntries(platform.event.accounts.map(({ details }) => [details.FirstName, details.Id]));
  await platform.storage.start();
});
afterEach(() => vi.restoreAllMocks());
afterAll(() => platform.close());

/**
 * A name without an account is passed on as it is, which makes 'Nobody' an unknown id.
 */
const idOf = (name: string) => people[name] ?? name;
const rowsOf = (goalId: string) => platform.storage.rows('gr', where`PartitionKey eq ${goalId}`);

describe('the app', () => {
  // Counting up gives each goal its own partition, so rows of an earlier case are not counted.
  let goals = 0;
  const goalWith = (rules: Partial<Gamification>) => ({ Id: `goal${++goals}`, GoalType: 'Any', Points: 5, ...rules });

  function claim(name: string, goal: Gamification, itemId?: string) {
    const Id = `${name}-0`.toLowerCase();
    const UserDetails = { Id, SessionId: '', GamificationSasToken: tokens.shared('gr', 'written')(Id) };
    // The app's configuration is global, so setting it signs in the next claimant.
    setAppConfiguration({ ...platform.event.configuration, UserDetails });
    return claimReward({ game, goal, itemId });
  }

  // A claim is written as name:item, and the outcomes stand in the same order. In 'A:x B:y B:x C'
  // with one per item, x and y are given, the second x is refused, and C, who names no item, finds
  // none left either.
  it.each<[string, Partial<Gamification>, string, string]>([
    ['without limits', {}, 'A:x A:x', 'rewarded rewarded'],
    ['once for each item', { IsUniqueByItem: true }, "A:it's A:it's A:y B:y", 'rewarded repeated rewarded rewarded'],
    ['once where there is no item', { IsUniqueByItem: true }, 'A A', 'rewarded repeated'],
    ['while any are left', { Available: 2 }, 'A B C', 'rewarded rewarded noneLeft'],
    ['up to each attendee’s share', { PersonalAvailable: 1 }, 'A A B', 'rewarded noneLeftForAttendee rewarded'],
    [
      'by the inventory of each item',
      { Available: 1, HasInventoryPerItem: true },
      'A:x B:y B:x C',
      'rewarded rewarded noneLeft noneLeft',
    ],
    ['nothing after the end', { RestrictActiveTime: true, EventTimeZoneActiveTo: 1 }, 'A', 'closed'],
  ])('rewards %s', async (_, rules, claims, outcomes) => {
    const goal = goalWith(rules);
    const expected = outcomes.split(' ');
    let standing = 0;
    for (const [index, one] of claims.split(' ').entries()) {
      const [name = '', itemId] = one.split(':');
      expect(await claim(name, goal, itemId)).toBe(expected[index]);
      if (expected[index] === 'rewarded') standing++;
      // The row of a claim that fails may be there for a moment, so the count is polled until it
      // settles.
      await expect.poll(() => rowsOf(goal.Id)).toHaveLength(standing);
    }
  });

  it('keeps one of several quick claims for a single reward', async () => {
    const goal = goalWith({ PersonalAvailable: 1 });
    const outcomes = await Promise.all([1, 2, 3].map(() => claim('A', goal)));
    expect(outcomes).toEqual(['rewarded', 'noneLeftForAttendee', 'noneLeftForAttendee']);
  });

  it('leaves the last reward to the first of two whose rows both count', async () => {
    const goal = goalWith({ Available: 1, IsUniqueByItem: true });
    const rival = { PartitionKey: goal.Id, RowKey: 'a-0_x' };
    // Taken before the spies are set, so that the replacements can call the real methods.
    const { insert, page } = CloudTable.prototype;
    // The rival's row goes in right after B's own, before B counts. Its key a-0_x sorts ahead of
    // b-0_x, so a winner chosen by key would be the wrong one.
    vi.spyOn(CloudTable.prototype, 'insert').mockImplementationOnce(async function (this: CloudTable, row) {
      const isNew = await insert.call(this, row);
      await platform.storage.putRow({ prefix: 'gr', row: rival });
      return isNew;
    });
    vi.spyOn(CloudTable.prototype, 'page').mockImplementationOnce(async function (this: CloudTable, query) {
      const counted = await page.call(this, query);
      // B sees two rows for one reward. The rival's is then removed, so that B's row is the one
      // left for the check at the end.
      expect(counted.rows).toHaveLength(2);
      await platform.storage.deleteRow({ prefix: 'gr', row: rival });
      return counted;
    });
    expect(await claim('B', goal, 'x')).toBe('rewarded');

    // The next one's row goes again, whatever its key.
    expect(await claim('A', goal, "Ida's 100% oak")).toBe('noneLeft');
    await expect.poll(() => rowsOf(goal.Id)).toMatchObject([{ RowKey: 'b-0_x' }]);
  });

  it('lets a reward stand whose count is unreadable, and says so', async () => {
    const goal = goalWith({ Available: 1 });
    await claim('A', goal);
    vi.spyOn(console, 'error').mockImplementation(() => {});
    // Set after A's claim, so that just B's count fails. One is available and one is taken, yet B
    // is rewarded.
    vi.spyOn(CloudTable.prototype, 'page').mockRejectedValue(new Error('Away'));
    expect(await claim('B', goal)).toBe('rewarded');
    await expect.poll(() => MessageBox.alert).toHaveBeenCalledOnce();
  });
});

describe('the platform', () => {
  // A function, because the platform does not exist yet while the tests are being collected.
  const state = () => platform.stateOf(gamificationFeature);
  const exchange = goalIdOf('ContactScanExchangeContactInformation');

  it('rewards the other attendee once for each exchange, and tells them', async () => {
    const push = vi.spyOn(platform.phones, 'push');
    const givers = ['Ida', 'Ida', 'Greta'];
    await Promise.all(givers.map((giver) => state().game.addPoints(exchange, idOf('Mateo'), idOf(giver))));
    // Ida's second exchange has the key of her first, so three calls leave two rows: one from Ida,
    // one from Greta.
    expect(await rowsOf(exchange)).toHaveLength(2);
    expect(push.mock.calls.map(([tag]) => tag)).toEqual([idOf('Mateo'), idOf('Mateo')]);
  });

  // The giver is Ida in these cases; the last one fails by its goal type, which attendees may not
  // give to others.
  it.each([
    ['oneself', exchange, 'Ida'],
    ['a stranger', exchange, 'Nobody'],
    ['what has to be found', goalIdOf('GoldenLeaf'), 'Mateo'],
  ])('gives no points for %s', async (_, goalId, name) => {
    await expect(state().game.addPoints(goalId, idOf(name), idOf('Ida'))).rejects.toThrow();
  });

  it('takes coins only once, and leaves the rank as it was', async () => {
    const { game, rankings } = state();
    const sapling = game.data.Prizes?.find(({ PrizeType }) => PrizeType === 'Redemptions')?.Id ?? '';
    await game.givePoints(idOf('Greta'), 55, '');
    // 55 points are 6 coins, so one purchase succeeds. The second must fail, which needs a prize
    // of 4 to 6 coins: at 3, the 25 points left would still buy another.
    const tries = await Promise.allSettled([1, 2].map(() => game.redeem(idOf('Greta'), sapling)));
    expect(tries.map(({ status }) => status)).toEqual(['fulfilled', 'rejected']);

    const ranked = await rankings.all();
    // Still 55 after the purchase, since the ranking adds up rewards and leaves redemptions out.
    const tied = ranked.filter(({ Points }) => Points === 55);
    expect(tied.map(({ ContactId }) => ContactId)).toContain(idOf('Greta'));
    expect(new Set(tied.map(({ Rank }) => Rank)).size).toBe(1);
  });
});
