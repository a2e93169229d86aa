import { isOnline, whenBackOnline } from '../core/offline/connection';
import { isAnswer } from './cloud/untilAnswered';

/**
 * A lost reply is no failure: the platform may have done what it was asked. `find` reads what it holds now, and answers
 * what the reply would have said, or undefined when nothing was done. Never asks twice.
 */
export async function askOrFind<Reply>(ask: () => Promise<Reply>, find: () => Promise<Reply | undefined>) {
  const wasOnline = isOnline();
  try {
    return await ask();
  } catch (failure) {
    const isUnknown = wasOnline && !isAnswer(failure);
    const found = isUnknown ? await whenReachable(find).catch(() => undefined) : undefined;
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
