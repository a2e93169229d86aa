import { effect } from '@preact/signals';
import { goBack, stepsBack } from './layers';

/**
 * Lets the browser's own Back button and gesture walk through the app. Every step away from the first screen has
 * a history entry; from the first screen, Back leaves the app as it would any page.
 */

/** A browser that has dropped the entry never reports that it went there. */
const TRAVEL_LIMIT_MS = 1000;

const recordedDepth = () => Number(history.state?.depth) || 0;

/** Set while the browser is on its way to an entry that the app has asked for. */
let travel: Promise<void> | undefined;
/** True in the moment in which the screen follows the attendee's Back. */
let isFollowing = false;
let stop: (() => void) | undefined;

/** Returns the function that stops it. */
export function followBackButton() {
  if (stop) return stop;
  // A change of card may take several steps; only where it ends counts.
  const stopRecording = effect(() => {
    stepsBack.value;
    queueMicrotask(record);
  });
  window.addEventListener('popstate', onPopState);
  stop = () => {
    stop = undefined;
    stopRecording();
    window.removeEventListener('popstate', onPopState);
  };
  return stop;
}

/** Brings the browser's history in step with the screen. */
function record() {
  if (!stop || travel || isFollowing) return;
  const surplus = recordedDepth() - stepsBack.peek();
  if (surplus > 0) dropEntries(surplus).then((hasArrived) => hasArrived && record());
  for (let depth = recordedDepth() + 1; depth <= stepsBack.peek(); depth++) history.pushState({ depth }, '');
}

async function dropEntries(count: number) {
  const before = recordedDepth();
  travel = new Promise((arrive) => {
    const signal = AbortSignal.timeout(TRAVEL_LIMIT_MS);
    signal.addEventListener('abort', () => arrive());
    window.addEventListener('popstate', () => arrive(), { once: true, signal });
  });
  goBackBy(count);
  await travel;
  travel = undefined;
  // Now and then the browser joins two entries, and the first one of the app counts for more than it is.
  if (window.navigation?.currentEntry?.index === 0) history.replaceState({ ...history.state, depth: 0 }, '');
  return recordedDepth() < before;
}

/**
 * A page in a frame that goes on adds entries too. They are passed over, where the browser can tell them apart. Below the
 * first entry of the app lies another site.
 */
function goBackBy(count: number) {
  const entries = window.navigation?.entries() ?? [];
  const target = entries[Math.max(0, (window.navigation?.currentEntry?.index ?? 0) - count)];
  if (!target) return history.go(-count);
  window.navigation?.traverseTo(target.key).committed?.catch(() => {}); // called off by a later way
}

async function onPopState() {
  if (travel) return;
  isFollowing = true;
  // Not until the step has ended: a page may ask first, and its question needs an entry too.
  setTimeout(() => {
    isFollowing = false;
    record();
  });
  let steps = stepsBack.peek() - recordedDepth();
  while (steps > 0 && (await goBack('browser'))) steps -= 1;
}

/**
 * Starts the app anew, at another address if one is given; never resolves. A plain reload just after a box has closed
 * would be called off by the browser's way back to the entry below.
 */
export async function reloadPage(address = location.href): Promise<never> {
  stop?.();
  await travel;
  if (recordedDepth() > 0) await dropEntries(recordedDepth());
  history.replaceState(null, '', address);
  location.reload();
  return new Promise(() => {});
}
