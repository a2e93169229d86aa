import type { Signal } from '@preact/signals';
import { getServerInstant } from '../../../core/time/TimeProvider';

const SECOND_MS = 1000;
/** Timers may fire a little early. */
const MARGIN_MS = 10;

/** Sets the time just after each full second of the server, so that a countdown skips none. Returns its end. */
export function startSessionClock(now: Signal<number>) {
  let timer: ReturnType<typeof setTimeout>;
  function tick() {
    const instant = getServerInstant();
    timer = setTimeout(tick, SECOND_MS - (instant % SECOND_MS) + MARGIN_MS);
    now.value = instant;
  }
  tick();
  return () => clearTimeout(timer);
}
