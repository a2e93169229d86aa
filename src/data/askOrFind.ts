import { isAnswer } from './cloud/untilAnswered';

/**
 * A lost reply is no failure: the platform may have done what it was asked. `find` reads what it holds now, and answers
 * what the reply would have said, or undefined when nothing was done.
 */
export async function askOrFind<Reply>(ask: () => Promise<Reply>, find: () => Promise<Reply | undefined>) {
  try {
    return await ask();
  } catch (failure) {
    const found = isAnswer(failure) ? undefined : await find().catch(() => undefined);
    if (found === undefined) throw failure;
    return found;
  }
}
