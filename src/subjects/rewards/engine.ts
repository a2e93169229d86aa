import { getMessage } from '../../core/app';
import { loggedIn } from '../../core/attendee';
import { logFailure } from '../../core/log';
import * as MessageBox from '../../core/MessageBox';
import type { MobileAppComponent } from '../../core/records';
import { tellFailure, underBriefMask } from '../../core/waiting/underMask';
import type { Gamification } from '../../data/records/gamification';
import * as rest from '../../data/rest';
import { alert, toast } from './announcements';
import { type Claim, claimReward, type Outcome } from './claim/claimReward';
import type { GoalType } from './game';
import { getGoals, readCode } from './goals';

/**
 * Turns what the attendee did into points, and says so. Without a network it is lost: only for what can't be done again
 * do the points wait (`triviaPoints.ts`).
 */

/** The game's open page. It shows rewards and refusals itself; elsewhere a reward is told by a push. */
export interface GamePage {
  /** Those inside their display window. */
  readonly shownGoals: readonly Gamification[];
  readStanding(): unknown;
}

const ADD_POINTS_TIMEOUT_MS = 500_000;

export async function rewardAction(game: MobileAppComponent, goalType: GoalType, itemId?: string | null) {
  const goals = await goalsOfType(game, goalType);
  await Promise.all(goals.map((goal) => processAutoReward({ game, goal, itemId })));
}

export async function addPoints(game: MobileAppComponent, goalType: GoalType, contactId: string) {
  const options = { timeout: ADD_POINTS_TIMEOUT_MS, ignoreReply: true };
  const goals = await goalsOfType(game, goalType);
  await Promise.all(goals.map(({ Id }) => rest.get('Component/AddPoints', { goalId: Id, contactId }, options)));
}

const goalsOfType = async (game: MobileAppComponent, goalType: GoalType) =>
  (await getGoals(game)).filter(({ GoalType }) => GoalType === goalType);

/** For what the attendee isn't waiting for. Never throws. */
export async function processAutoReward(claim: Claim) {
  if (!loggedIn()) return;
  await reward(claim).catch((error) => logFailure('Rewarding a goal', error));
}

/** Throws unless the platform has decided about the claim. */
export async function reward(claim: Claim, page?: GamePage) {
  const outcome = await claimReward(claim);
  if (outcome === 'closed' && page) alert(claim.goal, getMessage('SorryYouHaveMissedOut'));
  // An earlier try may have written it, whose answer was lost.
  if (outcome === 'repeated') page?.readStanding();
  if (outcome !== 'rewarded') return;
  if (page) return refresh(page, claim.goal);
  await sendNotification(claim).catch((error) => logFailure('Telling of a reward', error));
}

const TELL: Record<Outcome, (goal: Gamification, page: GamePage) => unknown> = {
  rewarded: (goal, page) => refresh(page, goal),
  closed: (goal) => alert(goal, getMessage('SorryYouHaveMissedOut')),
  noneLeft: (goal) => alert(goal, getMessage('SorryYouHaveMissedOut')),
  noneLeftForAttendee: (goal) => alert(goal, getMessage('YourPersonalInventoryHasBeenReached')),
  repeated: () =>
    MessageBox.alert(
      getMessage('Oops', 'Oops'),
      getMessage('AlreadyCompletedGoal', 'You have already completed this goal'),
    ),
};

/** For a scanned code. The attendee is told whatever becomes of it, however long that takes. */
export async function processReward(code: string, game: MobileAppComponent, page: GamePage) {
  if (!loggedIn()) return;
  const found = readCode(code, page.shownGoals);
  if (!found) return void MessageBox.alert(getMessage('Error'), getMessage('InvalidBarcode'));

  try {
    TELL[await underBriefMask(() => claimReward({ game, ...found }))](found.goal, page);
  } catch (error) {
    tellFailure({ what: 'Rewarding a code', text: getMessage('UnableToProcessReward') }, error);
  }
}

function refresh(page: GamePage, goal: Gamification) {
  page.readStanding();
  toast(goal);
}

function sendNotification({ game, goal }: Claim) {
  const message = `${goal.Name ?? ''}: +${goal.Points ?? 0} ${getMessage('Points') ?? ''}`;
  const push = { componentId: game.Id, itemId: goal.Id, message };
  return rest.get('Component/SendPushNotification', push, { ignoreReply: true });
}
