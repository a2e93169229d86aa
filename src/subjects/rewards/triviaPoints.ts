import { getMyContactId } from '../../core/attendee';
import { getComponent, getEventId } from '../../core/event';
import { logFailure } from '../../core/log';
import { guid } from '../../core/random';
import { getServerInstant } from '../../core/time/TimeProvider';
import { Outbox } from '../../data/outbox/Outbox';
import type { Gamification } from '../../data/records/gamification';
import type { GamePage } from './engine';

/** A question can't be answered again, so its points wait on the device until the platform has them. */

interface RightAnswer {
  id: string;
  ContactId: string;
  EventId: string;
  gameId: string;
  goal: Gamification;
  /** By the server's clock, in milliseconds since 1970. */
  givenAt: number;
}

/** Where answers of this run were given. */
const pages = new Map<string, GamePage>();

const outbox = new Outbox<RightAnswer>({ name: 'triviaPoints', deliver, isFilledOnLeaving: true });

/** From the sign-in on. */
export const followTriviaPoints = () => outbox.start();

export function rewardRightAnswer(gameId: string, goal: Gamification, page: GamePage) {
  const answer = {
    id: guid(),
    ContactId: getMyContactId(),
    EventId: getEventId(),
    gameId,
    goal,
    givenAt: getServerInstant(),
  };
  pages.set(answer.id, page);
  outbox
    .send(answer)
    .catch(() => deliver(answer))
    .catch((error) => logFailure('Rewarding a right answer', error));
}

async function deliver({ id, gameId, goal, givenAt }: RightAnswer) {
  const game = getComponent(gameId);
  if (!game) throw new Error('The game is not there');
  const { reward } = await import('./engine');
  await reward({ game, goal, earned: { id, at: givenAt } }, pages.get(id));
  pages.delete(id);
}
