import { effect, untracked } from '@preact/signals';
import { nowInSteps } from './now';

const TOLERANCE_MS = 1000;

/** How far the device's clock is ahead of one that nobody can set. */
const ahead = () => Date.now() - performance.now();

/**
 * Acts when the device's clock was set while the app is open, until the returned function is called. The other clock may
 * have stood still while the device slept: then this acts as well.
 */
export function whenClockIsSet(act: () => unknown) {
  let known = ahead();
  return effect(() => {
    nowInSteps();
    const current = ahead();
    if (Math.abs(current - known) < TOLERANCE_MS) return;
    known = current;
    untracked(act);
  });
}
