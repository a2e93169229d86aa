import { getMyContactId } from '../../../core/attendee';
import { logFailure } from '../../../core/log';
import { isOnline } from '../../../core/offline/connection';
import { guid } from '../../../core/random';
import type { MobileAppComponent } from '../../../core/records';
import { getServerInstant } from '../../../core/time/TimeProvider';
import type { Gamification } from '../../../data/records/gamification';
import { rewardsReader, rewardsWriter } from '../tables';
import { checkRulesAreOk } from '../windows';
import { checkAvailability, checkPersonalAvailability } from './inventory';

export interface Claim {
  game: MobileAppComponent;
  goal: Gamification;
  itemId?: string | null;
  /** For what waits until it can be claimed: it counts once, and if the goal was open then. */
  earned?: { id: string; at: number };
}

export type Outcome = 'rewarded' | 'closed' | 'repeated' | 'noneLeft' | 'noneLeftForAttendee';

/** The latest claim of each goal, by the goal's id. */
const latest = new Map<string, Promise<unknown>>();

/**
 * Throws when the reward can't be written. Claims of one goal wait for each other, so that quick taps don't race
 * each other.
 */
export async function claimReward(claim: Claim): Promise<Outcome> {
  const { goal, earned } = claim;
  if (!checkRulesAreOk(goal, earned?.at ?? getServerInstant())) return 'closed';
  const outcome = Promise.allSettled([latest.get(goal.Id)]).then(() => writeAndCount(claim));
  latest.set(goal.Id, outcome);
  return outcome;
}

/** The table has no locks. So the row is written first, and taken back when it turns out to be one too many. */
async function writeAndCount(claim: Claim): Promise<Outcome> {
  if (!isOnline()) throw new Error('No connection');
  const writer = rewardsWriter(claim.game);
  const row = rowOf(claim, await rewardsReader(claim.game).getTime());
  const isNew = await writer.insert(row);
  // Under a key of its own only an earlier try can have written it, whose answer was lost.
  if (!isNew && claim.goal.IsUniqueByItem) return 'repeated';

  const takeBack = (refusal: Outcome) => {
    writer.delete(row).catch((error) => logFailure('Taking a reward back', error));
    return refusal;
  };
  if (!(await checkAvailability(claim, row))) return takeBack('noneLeft');
  if (!(await checkPersonalAvailability(claim, row))) return takeBack('noneLeftForAttendee');
  return 'rewarded';
}

function rowOf({ goal, itemId, earned }: Claim, time: Date) {
  const ContactId = getMyContactId();
  return {
    PartitionKey: goal.Id,
    RowKey: `${ContactId}_${goal.IsUniqueByItem ? itemId || 'null' : (earned?.id ?? guid())}`,
    ContactId,
    ...(itemId ? { ItemId: itemId } : {}),
    RewardId: goal.Id,
    RewardType: goal.GoalType ?? '',
    Points: goal.Points ?? 0,
    DateRewarded: time.toISOString(),
  };
}
