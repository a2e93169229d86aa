/*
 * Writes the game's rewards and redemptions as table rows and adds them up into points. Checks
 * that depend on earlier rows run one after the other through a shared promise, so two requests to
 * the same `Game` cannot both pass on the same count. Balances are not stored: coins come from the
 * sum of the reward rows less that of the redemption rows. The attendee's phone is told after the
 * reward row is written.
 */
import { randomUUID } from 'node:crypto';
import { where } from '../../../src/data/cloud/values';
import type { Gamification, GamificationPrize } from '../../../src/data/records/gamification';
import { checkRulesAreOk } from '../../../src/subjects/rewards/windows';
import type { RunningEvent } from '../../RunningEvent';
import type { TableRow } from '../../storage/EventStorage';
import { Refusal } from '../../webServer';
import type { Phones } from '../phones/Phones';

interface GamificationData {
  Goals?: Gamification[];
  Prizes?: GamificationPrize[];
}

type Row = TableRow['row'];

const POINTS_PER_COIN = 10;
/** What one attendee's app may ask for on another's behalf. */
const GIVEN_BY_OTHERS = ['EventStreamOthersCommentOnYourPost', 'ContactScanExchangeContactInformation'];

/**
 * Both kinds of row have keys that begin with the contact id and an underscore, so an id must not
 * contain an underscore itself.
 */
const ownerOf = ({ RowKey }: Row) => RowKey.split('_', 1)[0] ?? '';

/** The rewards and redemptions that the platform writes. Attendees' apps write their own rewards themselves. */
export class Game {
  private lastChange: Promise<unknown> = Promise.resolve();

  constructor(
    private readonly event: RunningEvent,
    private readonly phones: Phones,
  ) {}

  get component() {
    return this.event.content.configuration.MobileAppComponents.find(({ Type }) => Type === 'Gamification');
  }

  get data(): GamificationData {
    return this.event.content.componentData[this.component?.Id ?? ''] ?? {};
  }

  /** The points in the table of rewards or of redemptions, by contact id. */
  async pointsIn(prefix: 'gr' | 'gpr') {
    const sums = new Map<string, number>();
    for (const row of await this.event.storage.rows(prefix)) {
      if (typeof row.Points === 'number') sums.set(ownerOf(row), (sums.get(ownerOf(row)) ?? 0) + row.Points);
    }
    return sums;
  }

  /** Rewards an attendee for what `giverId` did. A goal that is closed or used up gives nothing. */
  async addPoints(goalId: string, contactId: string, giverId: string) {
    const goal = this.data.Goals?.find(({ Id }) => Id === goalId);
    if (!goal || !GIVEN_BY_OTHERS.includes(goal.GoalType ?? '') || contactId === giverId) {
      throw new Refusal(403, 'This reward is not yours to give.');
    }
    this.checkAttendee(contactId);
    const row = rewardRow(goal, contactId, giverId);
    await this.inTurn(async () => {
      // The rows are read inside the turn, since a count taken before it could be out of date by
      // the time of writing.
      const earlier = await this.event.storage.rows('gr', where`PartitionKey eq ${goal.Id}`);
      if (!checkRulesAreOk(goal, Date.now()) || !hasRoom(goal, row, earlier)) return;
      await this.event.storage.putRow({ prefix: 'gr', row });
      this.push(contactId, goal.Id, `${goal.Name}: +${row.Points}`);
    });
  }

  /** Points from the organiser, beside every goal. */
  async givePoints(contactId: string, Points: number, message: string) {
    this.checkAttendee(contactId);
    if (!Number.isInteger(Points) || Points < 1) throw new Refusal(400, 'Points are a whole number above 0.');
    // The made-up goal has no limits and no unique items, so the key is random, repeated gifts add
    // up, and no turn is needed.
    const row = rewardRow({ Id: 'custom', GoalType: 'Custom', Points }, contactId);
    await this.event.storage.putRow({ prefix: 'gr', row });
    this.push(contactId, 'custom', message);
  }

  /** Hands out a prize for coins. A started ten of points is a coin, as the app shows it. */
  redeem(contactId: string, prizeId: string) {
    return this.inTurn(async () => {
      const prize = this.data.Prizes?.find(({ Id, PrizeType }) => Id === prizeId && PrizeType === 'Redemptions');
      if (!prize) throw new Refusal(404, 'No such prize.');
      const [earned, spent] = await Promise.all([this.pointsIn('gr'), this.pointsIn('gpr')]);
      // 45 points are 5 coins, as 4.5 is rounded up. A prize of 5 coins is then booked as 50
      // points and leaves -5, which `coinsOf` shows as 0 until more than 5 new points arrive.
      const coins = coinsOf((earned.get(contactId) ?? 0) - (spent.get(contactId) ?? 0));
      const price = prize.PointsRequired ?? 0;
      if (coins < price) throw new Refusal(409, `The prize costs ${price} coins, and there are only ${coins}.`);
      const row = { PartitionKey: prize.Id, RowKey: `${contactId}_${randomUUID()}`, Points: price * POINTS_PER_COIN };
      await this.event.storage.putRow({ prefix: 'gpr', row });
    });
  }

  push(contactId: string, itemId: string, message: string, componentId = this.component?.Id ?? 'Gamification') {
    const title = this.event.content.configuration.MobileAppPreferences.ApplicationName;
    this.phones.push(contactId, { title, message, componentId, itemId });
  }

  private checkAttendee(contactId: string) {
    const isKnown = this.event.content.attendees.some(({ ContactId }) => ContactId === contactId);
    if (!isKnown) throw new Refusal(404, 'No such attendee.');
  }

  /** Nothing else is written between a count and the row that it allows. */
  private inTurn(change: () => Promise<void>) {
    // `allSettled` waits for the change before but ignores its failure, so one refusal does not
    // block the queue. The caller still gets the failure of its own change.
    const done = Promise.allSettled([this.lastChange]).then(change);
    this.lastChange = done;
    return done;
  }
}

export const coinsOf = (points: number) => Math.max(0, Math.ceil(points / POINTS_PER_COIN));

/**
 * With unique items the key is contact id and item, so the same reward given twice has the same
 * key, which `hasRoom` looks for. Otherwise a random part keeps repeats apart.
 */
function rewardRow(goal: Gamification, ContactId: string, ItemId?: string) {
  return {
    PartitionKey: goal.Id,
    RowKey: `${ContactId}_${goal.IsUniqueByItem ? ItemId : randomUUID()}`,
    ContactId,
    ItemId,
    RewardId: goal.Id,
    RewardType: goal.GoalType,
    Points: goal.Points ?? 0,
    DateRewarded: new Date().toISOString(),
  };
}

function hasRoom(goal: Gamification, row: Row, earlier: Row[]) {
  if (earlier.some(({ RowKey }) => RowKey === row.RowKey)) return false;
  // With an inventory per item, `Available: 1` lets one attendee have item x and another item y,
  // but x no second time.
  const counted = goal.HasInventoryPerItem ? earlier.filter(({ ItemId }) => ItemId === row.ItemId) : earlier;
  const own = counted.filter((other) => ownerOf(other) === ownerOf(row));
  return isBelow(counted.length, goal.Available) && isBelow(own.length, goal.PersonalAvailable);
}

/**
 * No inventory, 0 and negative numbers mean unlimited. With 2 available, counts of 0 and 1 leave
 * room and 2 does not.
 */
const isBelow = (count: number, inventory?: number | null) => !inventory || inventory < 0 || count < inventory;
