import { signal } from '@preact/signals';
import { getServerInstant } from './TimeProvider';

/**
 * The time, for whoever follows it. What is drawn or computed with one of these is drawn or computed anew as time goes
 * on, and at once when the attendee comes back to the app. While nobody follows, no timer runs. It is the server's: the
 * device's clock may be wrong.
 */

const SECOND_MS = 1000;
/** Timers may fire a little early. */
const MARGIN_MS = 10;

/** Just after each full second: a countdown skips none. */
export const serverNow = followed(getServerInstant, SECOND_MS);

const STEP_MS = 10 * SECOND_MS;
const calmClock = followed(getServerInstant, STEP_MS);

/**
 * In steps of ten seconds: for marks and ages in lists. Neighbours count from the same moment, whenever each of them was
 * drawn.
 */
export const nowInSteps = () => Math.floor(calmClock() / STEP_MS) * STEP_MS;

/** Whole seconds until an instant of the server's clock, for whoever follows them. */
export const secondsUntil = (instant: number) => Math.floor((instant - serverNow()) / SECOND_MS);

/**
 * The same until an instant of the device's clock, for a countdown that has begun here: it goes on when the app learns anew
 * how far the server's clock is ahead. That is in whole seconds, so both clocks beat together.
 */
export function secondsLeftHere(end: number) {
  serverNow();
  return Math.floor((end - Date.now()) / SECOND_MS);
}

function followed(clock: () => number, period: number) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const beats = signal(0, {
    watched() {
      wait();
      document.addEventListener('visibilitychange', beat);
    },
    unwatched() {
      clearTimeout(timer);
      document.removeEventListener('visibilitychange', beat);
    },
  });
  function wait() {
    clearTimeout(timer);
    timer = setTimeout(beat, period - (clock() % period) + MARGIN_MS);
  }
  function beat() {
    wait();
    beats.value++;
  }
  return () => {
    beats.value;
    return clock();
  };
}
