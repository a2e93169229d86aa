import { logFailure } from '../log';
import { delay } from './delay';

/** Between tries; the last holds from then on. */
const PAUSES_MS = [500, 2000, 5000];

/** For a script that no screen asks for: nobody would notice that it has failed to arrive, and ask again. */
export async function insist<Script>(load: () => Promise<Script>): Promise<Script> {
  for (let tries = 0; ; tries++) {
    try {
      return await load();
    } catch (error) {
      if (tries === 0) logFailure('Loading a script', error);
      await delay(PAUSES_MS[tries] ?? PAUSES_MS.at(-1));
    }
  }
}
