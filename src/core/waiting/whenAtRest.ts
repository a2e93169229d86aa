import { delay } from './delay';
import { whenIdle } from './whenIdle';

/** So long after the last touch, key or scrolling the attendee is taken to be reading. */
const REST_MS = 2000;

let lastUse = -REST_MS;

function noteUse({ target, timeStamp }: Event) {
  const turnsByItself = target instanceof Element && target.matches('.carousel__track');
  if (!turnsByItself) lastUse = timeStamp;
}

// A listener for the wheel or a moving finger would have the browser look for what lies under it, in every frame.
for (const type of ['pointerdown', 'keydown', 'scroll'])
  addEventListener(type, noteUse, { capture: true, passive: true });

/** For work that nobody waits for, and that would make the screen stutter under a finger. */
export async function whenAtRest() {
  const restBegins = () => lastUse + REST_MS - performance.now();
  do {
    if (restBegins() > 0) await delay(restBegins());
    await whenIdle();
  } while (restBegins() > 0);
}
