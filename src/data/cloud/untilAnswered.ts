import { NoAnswer } from '../../core/hub/HubLine';
import { delay } from '../../core/waiting/delay';
import { RestFailure } from '../rest';

/** Long enough to walk out of a dead corner of the hall. */
const PAUSES_MS = [1000, 3000];

/**
 * Asks again when no answer came. The service may have done what it was asked all the same: `ask` is told that
 * it repeats a request, since a row that exists by now may be its own.
 */
export async function untilAnswered<Answer>(ask: (isRepeated: boolean) => Promise<Answer>): Promise<Answer> {
  for (const [tries, pause] of PAUSES_MS.entries()) {
    try {
      return await ask(tries > 0);
    } catch (failure) {
      if (isAnswer(failure)) throw failure;
    }
    await delay(pause);
  }
  return ask(true);
}

/** A refusal is an answer; a service in trouble and a reply cut short are none. */
export const isAnswer = (failure: unknown) => {
  if (failure instanceof NoAnswer) return false;
  const status = failure instanceof RestFailure ? failure.status : null;
  return !(failure instanceof RestFailure) || (status !== null && status >= 400 && status < 500);
};
