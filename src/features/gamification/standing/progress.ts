/*
 * Turns rows of rewards and the points of the leader into what the views show: goals and badges
 * marked as earned, and the value, share and font size of each progress circle. The functions are
 * pure and give new objects, leaving the records they get unchanged. Most circles go through
 * `towards`, which measures a value against an aim; coins are measured against the attendee's own
 * points.
 */
import type { Gamification, GamificationBadge, GamificationPrize } from '../../../data/records/gamification';
import type { GamificationReward } from '../../../subjects/rewards/tables';

/** What follows from an attendee's rewards. */

export type Reward = Partial<Pick<GamificationReward, 'RewardId' | 'Points'>>;

/** What a circle shows. While it grows, its number runs towards `fraction * maximum`; it ends at `value`. */
export interface Progress {
  value: number;
  /**
   * Need not be whole: 95 points give a maximum of 9.5 coins, while the value shown at the end is
   * 10.
   */
  maximum: number;
  fraction: number;
  /** Of the number, in pixels. */
  fontSize: number;
}

const POINTS_PER_COIN = 10;
const FONT_SIZE = 32;
const FONT_SIZE_BY_DIGITS: Record<number, number> = { 5: 28, 6: 24, 7: 20 };

/**
 * Five to seven characters get a smaller font, and any other length the usual one: 1234567 is set
 * in 20 pixels.
 */
const fontSizeOf = (value: number) => FONT_SIZE_BY_DIGITS[String(value).length] ?? FONT_SIZE;
/**
 * Gives 0 instead of dividing by zero, and 0 instead of a negative share. It has no upper limit,
 * so callers must pass a whole that is not below the part.
 */
const shareOf = (part: number, whole: number) => (whole > 0 ? Math.max(0, part / whole) : 0);

/** Attendees write these rows themselves: what is no number counts for nothing. */
export const sumOfPoints = (rows: readonly { Points?: unknown }[]) =>
  rows.reduce((sum, { Points }) => sum + (typeof Points === 'number' ? Points : 0), 0);

export function withRewarded(goals: readonly Gamification[], rewards: readonly Reward[]): Gamification[] {
  const earned = new Set(rewards.map(({ RewardId }) => RewardId));
  return goals.map((goal) => ({ ...goal, PointsRewarded: earned.has(goal.Id) }));
}

/** Two rewards of one goal count twice. */
export function withRewardCount(badge: GamificationBadge, rewards: readonly Reward[]): GamificationBadge {
  // A badge without goals gives an empty set and a count of 0. A goal listed twice in the badge
  // counts its rewards once.
  const goalIds = new Set<string | undefined>(badge.GameGoalIds);
  const RewardCount = rewards.filter(({ RewardId }) => goalIds.has(RewardId)).length;
  // Without a required number the badge can't be reached, as no count is up to Infinity. A
  // required 0 is reached at once.
  return { ...badge, RewardCount, Rewarded: RewardCount >= (badge.RequiredGoalCompletions ?? Infinity) };
}

function towards(value: number, aim: number): Progress {
  // Taking the larger one keeps the share at 1 or below: 150 points against 200 fill 3/4, and 250
  // against 200 fill the whole ring.
  const maximum = Math.max(value, aim);
  return { value, maximum, fraction: shareOf(value, maximum), fontSize: fontSizeOf(value) };
}

export const pointsProgress = (currentPoints: number, currentLeader: number) => towards(currentPoints, currentLeader);

export const goalsProgress = (currentGoals: number, totalGoals: number): Progress => ({
  ...towards(currentGoals, totalGoals),
  fontSize: FONT_SIZE,
});

/**
 * The comparison is exact, so 'prizes' in small letters is not drawn and adds no tickets.
 */
export const isDrawn = ({ PrizeType }: GamificationPrize) => PrizeType === 'Prizes';
export const isBought = ({ PrizeType }: GamificationPrize) => PrizeType === 'Redemptions';

export function ticketsProgress(prizes: readonly GamificationPrize[], currentPoints: number, currentLeader: number) {
  const prices = prizes.filter(isDrawn).map((prize) => prize.PointsRequiredToReceiveTicket ?? 0);
  // Each draw is counted with the full points, since tickets don't use them up. With prices of 100
  // and 50, 250 points give 2 + 5 = 7 tickets. A price of 0 is left out, as dividing by it would
  // give Infinity.
  const ticketsFor = (points: number) =>
    prices.reduce((tickets, price) => tickets + (price > 0 ? Math.floor(points / price) : 0), 0);
  const leaders = ticketsFor(currentLeader);
  const progress = towards(ticketsFor(currentPoints), leaders);
  // Without this, 7 tickets against a leader with none would fill the ring; so it stays empty
  // while the number still shows 7.
  return leaders > 0 ? progress : { ...progress, fraction: 0 };
}

/** A started ten counts as a coin. */
export function coinsProgress(currentPoints: number, pointsRedeemed: number): Progress {
  // Can be negative when more was redeemed than earned: 95 - 100 = -5. Value and share are then
  // both held at 0.
  const left = currentPoints - pointsRedeemed;
  return {
    value: Math.max(0, Math.ceil(left / POINTS_PER_COIN)),
    maximum: currentPoints / POINTS_PER_COIN,
    fraction: shareOf(left, currentPoints),
    fontSize: fontSizeOf(left / POINTS_PER_COIN),
  };
}
