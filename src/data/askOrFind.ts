import { isOnline, whenBackOnline } from '../core/offline/connection';
import { isAnswer } from './cloud/untilAnswered';

const unsettled = new WeakSet<object>();

/** Whether the platform may have done it all the same: neither a reply came, nor what the platform holds. */
export const isUnsettled = (failure: unknown) => failure instanceof Error && unsettled.has(failure);

/**
 * A lost reply is no failure: the platform may have done what it was asked. `find` reads what it holds now, and answers
 * what the reply would have said, or undefined when nothing was done. Never asks twice.
 */
export async function askOrFind<Reply>(ask: () => Promise<Reply>, find: () => Promise<Reply | undefined>) {
  const wasOnline = isOnline();
  try {
    return await ask();
  } catch (failure) {
    if (!wasOnline || isAnswer(failure)) throw failure;
    const found = await whenReachable(find).catch(() => void unsettled.add(failure as Error));
    if (found === undefined) throw failure;
    return found;
  }
}

/** The network that has lost the reply may be away for a while. Until it is back, nobody knows. */
async function whenReachable<Found>(find: () => Promise<Found>) {
  for (;;) {
    try {
      return await find();
    } catch (failure) {
      if (isAnswer(failure) || isOnline()) throw failure;
    }
    await new Promise<void>((resolve) => {
      const stop = whenBackOnline(() => {
        stop();
        resolve();
      });
    });
  }
}
