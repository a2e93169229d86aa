import { signal } from '@preact/signals';
import { getServerInstant } from './TimeProvider';

/**
 * The time, for whoever follows it. What is drawn or computed with one of these is drawn or computed anew as time goes
 * on, and at once when the attendee comes back to the app. While nobody follows, no timer runs.
 */

const SECOND_MS = 1000;
/** Timers may fire a little early. */
const MARGIN_MS = 10;

/** The server's, just after each of its full seconds: a countdown skips none. */
export const serverNow = followed(getServerInstant, SECOND_MS);

const STEP_MS = 10 * SECOND_MS;
const deviceClock = followed(() => Date.now(), STEP_MS);

/**
 * The device's, in steps of ten seconds: for marks and ages in lists. Neighbours count from the same moment, whenever each
 * of them was drawn.
 */
export const deviceNow = () => Math.floor(deviceClock() / STEP_MS) * STEP_MS;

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
