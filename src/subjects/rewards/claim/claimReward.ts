import { getMessage } from '../../../core/app';
import { getMyContactId, guid } from '../../../core/Helper';
import { logFailure } from '../../../core/log';
import type { MobileAppComponent } from '../../../core/records';
import { where } from '../../../data/cloud/values';
import type { Gamification } from '../../../data/records/gamification';
import { mine, readRows, rewardsReader, rewardsWriter, tellUnreadable } from '../tables';
import { checkRulesAreOk } from '../windows';

export interface Claim {
  game: MobileAppComponent;
  goal: Gamification;
  itemId?: string | null;
}

export type Outcome = 'rewarded' | 'closed' | 'repeated' | 'noneLeft' | 'noneLeftForAttendee';

/** The latest claim of each goal, by the goal's id. */
const latest = new Map<string, Promise<unknown>>();

/**
 * Throws when the reward can't be written. Claims of one goal wait for each other: two quick taps would otherwise
 * each count the other's row, and both give theirs back.
 */
export async function claimReward(claim: Claim): Promise<Outcome> {
  const { goal } = claim;
  if (!checkRulesAreOk(goal, Date.now())) return 'closed';
  const outcome = Promise.allSettled([latest.get(goal.Id)]).then(() => writeAndCount(claim));
  latest.set(goal.Id, outcome);
  return outcome;
}

/** The table has no locks. So the row is written first, and taken back when it turns out to be one too many. */
async function writeAndCount(claim: Claim): Promise<Outcome> {
  const writer = rewardsWriter(claim.game);
  const row = rowOf(claim, await rewardsReader(claim.game).getTime());
  if (!(await writer.insert(row))) return 'repeated';

  const takeBack = (refusal: Outcome) => {
    writer.delete(row).catch((error) => logFailure('Taking a reward back', error));
    return refusal;
  };
  if (!(await checkAvailability(claim))) return takeBack('noneLeft');
  if (!(await checkPersonalAvailability(claim))) return takeBack('noneLeftForAttendee');
  return 'rewarded';
}

function rowOf({ goal, itemId }: Claim, time: Date) {
  const ContactId = getMyContactId();
  return {
    PartitionKey: goal.Id,
    RowKey: `${ContactId}_${goal.IsUniqueByItem ? itemId || 'null' : guid()}`,
    ContactId,
    ...(itemId ? { ItemId: itemId } : {}),
    RewardId: goal.Id,
    RewardType: goal.GoalType ?? '',
    Points: goal.Points ?? 0,
    DateRewarded: time.toISOString(),
  };
}

const ofGoal = ({ Id }: Gamification) => where`PartitionKey eq ${Id}`;

const checkAvailability = (claim: Claim) => holds(claim, claim.goal.Available, ofGoal(claim.goal));

const checkPersonalAvailability = (claim: Claim) =>
  holds(claim, claim.goal.PersonalAvailable, `${ofGoal(claim.goal)} and ${mine()}`);

/** What can't be read isn't counted: in doubt the reward stands. */
async function holds({ game, goal, itemId }: Claim, inventory: number | null | undefined, condition: string) {
  if (!inventory || inventory < 0) return true;
  const { rows, isComplete } = await readRows(() => rewardsReader(game), { condition, columns: ['ItemId'] });
  if (!isComplete) tellUnreadable(getMessage('UnableToLoadRewardPoints'));
  const counted = goal.HasInventoryPerItem && itemId ? rows.filter(({ ItemId }) => ItemId === itemId) : rows;
  return counted.length <= inventory;
}
