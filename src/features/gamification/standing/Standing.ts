/*
 * Reads an attendee's rewards, redemptions, leader board and rank, and offers them as signals that
 * views can follow. `Standing` knows how to fetch each part, and a `Reading` for each decides
 * whether a new answer may replace the one on show. `read` renews the parts side by side and
 * reports the first failure, while `readRanking` can also run alone. Current points and the
 * leader's points are computed from the held values and so change with them.
 */
import { computed, signal } from '@preact/signals';
import { getMessage } from '../../../core/app';
import { getMyContactId, loggedIn } from '../../../core/attendee';
import { logFailure } from '../../../core/log';
import type { MobileAppComponent } from '../../../core/records';
import { Turns } from '../../../core/waiting/Turns';
import { gameTable, mine, readRows, rewardsReader } from '../../../subjects/rewards/tables';
import { type Leaders, leadersIn } from './leaders';
import { type Reward, sumOfPoints } from './progress';
import { getRankings, type Place, placeOf, UNRANKED } from './ranking';

/**
 * An incomplete answer may still carry a usable part, such as the rows that came before a failure.
 */
interface Answer<Value> {
  value: Value;
  isComplete: boolean;
}

/** One thing that is read from the platform again and again. Null until the first answer. */
class Reading<Value> {
  readonly held = signal<Value | null>(null);
  private readonly turns = new Turns();
  /**
   * Set by the first complete answer and never taken back: from then on, partial answers are
   * dropped.
   */
  private isWhole = false;

  constructor(
    private readonly ask: () => Promise<Answer<Value>>,
    private readonly nothing: Value,
  ) {}

  /** Answers whether all of it was read. Neither a part nor a late answer replaces something better. */
  async renew() {
    const isInTurn = this.turns.begin();
    // A failure becomes an incomplete answer here, so a part that can't be read doesn't reject the
    // `Promise.all` in `read` and the other parts go on.
    const { value, isComplete } = await this.ask().catch((error) => {
      logFailure('Reading the game’s standing', error);
      return { value: this.nothing, isComplete: false };
    });
    // If the first reading fails, `held` goes from null to `nothing`, so views stop waiting. If a
    // later one fails after a complete one, the old value stays.
    if (isComplete ? isInTurn() : !this.isWhole) this.held.value = value;
    this.isWhole ||= isComplete;
    // This tells how the reading went, not whether `held` has changed: a complete answer that came
    // too late also gives true.
    return isComplete;
  }
}

/** How the attendee stands in a game, as the platform's tables say. Each part shows as soon as it is there. */
export class Standing {
  /**
   * Must stand above the signals below, which are taken out of it while the fields are set up in
   * order.
   */
  private readonly readings = {
    rewards: new Reading<readonly Reward[]>(() => this.getRewards(), []),
    redemptions: new Reading(() => this.getRedemptions(), 0),
    leaders: new Reading<Leaders>(() => this.getLeaderBoard(), leadersIn(undefined)),
    place: new Reading<Place>(() => this.getPlace(), UNRANKED),
  };

  readonly rewards = this.readings.rewards.held;
  readonly pointsRedeemed = this.readings.redemptions.held;
  readonly leaders = this.readings.leaders.held;
  readonly place = this.readings.place.held;
  /**
   * Null until the rewards are read. An empty list is truthy, so it gives 0 and not null.
   */
  readonly currentPoints = computed(() => this.rewards.value && sumOfPoints(this.rewards.value));
  readonly currentLeader = computed(() => this.leaders.value?.currentLeader ?? 0);

  constructor(
    private readonly getGame: () => MobileAppComponent,
    private readonly onFailure: (text: string | null) => unknown,
  ) {}

  /**
   * Asked anew at each use, so a reading works with the tokens the game has at that time.
   */
  private get game() {
    return this.getGame();
  }

  get hasRanking() {
    return loggedIn() && Boolean(this.game.gamificationRankingSasToken);
  }

  /**
   * Answers whether all is up to date. When the storage is away everything fails: the first failure is told, unless nobody
   * has asked.
   */
  async read({ withRedemptions, isAsked }: { withRedemptions: boolean; isAsked: boolean }) {
    const { rewards, redemptions, leaders } = this.readings;
    let isComplete = true;
    // The callbacks share `isComplete`. If rewards and leaders both fail, the one that finishes
    // first tells its text and sets it to false, which keeps the second silent.
    const orTell = (text: string | null) => (wasRead: boolean) => {
      if (!wasRead && isComplete && isAsked) this.onFailure(text);
      isComplete &&= wasRead;
    };
    // The ranking is waited for, but its failure neither shows a text nor makes the result false.
    await Promise.all([
      rewards.renew().then(orTell(getMessage('UnableToLoadRewardPoints'))),
      leaders.renew().then(orTell(getMessage('UnableToLoadLeaderBoard'))),
      withRedemptions && redemptions.renew().then(orTell('Unable to load redemptions')),
      this.readRanking(),
    ]);
    return isComplete;
  }

  async readRanking() {
    if (this.hasRanking) await this.readings.place.renew();
  }

  private async getRewards() {
    // Nobody signed in is a complete answer and no failure, so it also replaces points that are
    // still held.
    if (!loggedIn()) return { value: [], isComplete: true };
    const query = { condition: mine(), columns: ['RewardId', 'Points'] };
    const { rows, isComplete } = await readRows(() => rewardsReader(this.game), query);
    return { value: rows, isComplete };
  }

  private async getRedemptions() {
    if (!loggedIn()) return { value: 0, isComplete: true };
    const table = () => gameTable<{ Points: number }>(this.game, 'gpr', this.game.gamificationRedemptionSasToken);
    const { rows, isComplete } = await readRows(table, { condition: mine() });
    return { value: sumOfPoints(rows), isComplete };
  }

  private async getLeaderBoard() {
    const { game } = this;
    // Unlike the attendee's own rows, the leader board can be read without a sign-in, provided the
    // game has a token for it. One row holds all boards as text, so the first is enough.
    if (!loggedIn() && !game.gamificationLeaderBoardSasToken) return { value: leadersIn(undefined), isComplete: true };
    const table = () => gameTable<{ LeaderBoard: string }>(game, 'swlb', game.gamificationLeaderBoardSasToken);
    const { rows, isComplete } = await readRows(table);
    return { value: leadersIn(rows[0]?.LeaderBoard), isComplete };
  }

  private async getPlace() {
    // The ranking comes whole or throws, so there is no partial answer here. After a throw,
    // `renew` falls back to `UNRANKED` unless a place has been read before.
    return { value: placeOf(getMyContactId(), await getRankings(this.game)), isComplete: true };
  }
}
