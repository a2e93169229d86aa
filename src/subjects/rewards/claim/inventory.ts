/*
 * Applies a goal's two limits, one for everybody and one for the attendee, to a row that is
 * already in the table. Each limit becomes a query condition, and `keepsPlace` reads the matching
 * rows as often as it needs to decide.
 */
import { getMessage } from '../../../core/app';
import type { Keys } from '../../../data/cloud/CloudTable';
import { where } from '../../../data/cloud/values';
import { mine, readRows, rewardsReader, tellUnreadable } from '../tables';
import type { Claim } from './claimReward';
import { keepsPlace } from './race';

/** Whether a row that has just been written may stay. */

const ofGoal = ({ goal }: Claim) => where`PartitionKey eq ${goal.Id}`;

export const checkAvailability = (claim: Claim, row: Keys) => holds(claim, row, claim.goal.Available, ofGoal(claim));

export const checkPersonalAvailability = (claim: Claim, row: Keys) =>
  holds(claim, row, claim.goal.PersonalAvailable, `${ofGoal(claim)} and ${mine()}`);

/**
 * Null, undefined, zero and negative numbers all mean no limit, and then nothing is read.
 */
async function holds(claim: Claim, { RowKey }: Keys, inventory: number | null | undefined, condition: string) {
  return !inventory || inventory < 0 || keepsPlace(RowKey, inventory, () => rowsThatCount(claim, condition));
}

/** What can't be read isn't counted: in doubt the reward stands. */
async function rowsThatCount({ game, goal, itemId }: Claim, condition: string) {
  // `Timestamp` is needed for the order of arrival in `keepsPlace`, `ItemId` for the filter below.
  const { rows, isComplete } = await readRows(() => rewardsReader(game), {
    condition,
    columns: ['ItemId', 'Timestamp'],
  });
  if (!isComplete) tellUnreadable(getMessage('UnableToLoadRewardPoints'));
  // With an inventory per item, a limit of 2 allows two rewards for each item, not two for the
  // whole goal.
  return goal.HasInventoryPerItem && itemId ? rows.filter(({ ItemId }) => ItemId === itemId) : rows;
}
