import { RestFailure } from '../rest';

/** Long enough to walk out of a dead corner of the hall. */
const PAUSES_MS = [1000, 3000];

/**
 * Asks again when no answer came. What was asked may have been done all the same: `ask` learns that it is
 * not the first, to tell its own trace from somebody else's.
 */
export async function untilAnswered<Answer>(ask: (isRepeated: boolean) => Promise<Answer>): Promise<Answer> {
  for (const [tries, pause] of PAUSES_MS.entries()) {
    try {
      return await ask(tries > 0);
    } catch (failure) {
      if (isAnswer(failure)) throw failure;
    }
    await new Promise((resolve) => setTimeout(resolve, pause));
  }
  return ask(true);
}

/** A refusal is an answer; a service in trouble and a reply cut short are none. */
const isAnswer = (failure: unknown) => {
  const status = failure instanceof RestFailure ? failure.status : null;
  return !(failure instanceof RestFailure) || (status !== null && status >= 400 && status < 500);
};
