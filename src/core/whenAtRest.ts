import { delay } from './delay';
import { whenIdle } from './whenIdle';

/** So long after the last touch, key or turn of the wheel the attendee is taken to be reading. */
const REST_MS = 2000;

let lastUse = -REST_MS;

for (const type of ['pointerdown', 'touchmove', 'wheel', 'keydown']) {
  addEventListener(type, ({ timeStamp }) => (lastUse = timeStamp), { capture: true, passive: true });
}

/** For work that nobody waits for, and that would make the screen stutter under a finger. */
export async function whenAtRest() {
  const restBegins = () => lastUse + REST_MS - performance.now();
  do {
    if (restBegins() > 0) await delay(restBegins());
    await whenIdle();
  } while (restBegins() > 0);
}
