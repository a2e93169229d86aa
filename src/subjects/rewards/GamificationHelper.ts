import { loggedIn } from '../../core/attendee';
import { logFailure } from '../../core/log';
import type { MobileAppComponent } from '../../core/records';
import { firstGame, type GoalType } from './game';

/**
 * What features tell the game, after the attendee's action has succeeded. Nothing comes back and nothing is thrown:
 * the attendee goes on at once, and an event without a game never asks for the engine.
 */

/** Rewards the attendee for every goal of this type. `itemId` says what the action was about, such as a session. */
export function checkIfRewardAvailable(goalType: GoalType, itemId?: string | null) {
  withEngine((engine, game) => engine.rewardAction(game, goalType, itemId));
}

/** Asks the platform to reward somebody else. */
export function rewardOtherContact(goalType: GoalType, contactId: string) {
  withEngine((engine, game) => engine.addPoints(game, goalType, contactId));
}

function withEngine(work: (engine: typeof import('./engine'), game: MobileAppComponent) => Promise<unknown>) {
  const game = firstGame();
  if (!game || !loggedIn()) return;
  import('./engine').then((engine) => work(engine, game)).catch((error) => logFailure('Rewarding an action', error));
}
