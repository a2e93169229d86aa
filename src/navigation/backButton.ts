import { effect, type ReadonlySignal } from '@preact/signals';

const recordedDepth = () => Number(history.state?.depth) || 0;

/**
 * Lets the browser's own Back button and gesture walk through the app. Every step away from the
 * first card has a history entry; from the first card, Back leaves the app as it would any page.
 * Returns the function that stops it.
 */
export function followBackButton(depth: ReadonlySignal<number>, back: () => Promise<boolean>) {
  let busy = false;

  /** Brings the browser's history in step with the screen. */
  function record() {
    if (busy) return;
    const surplus = recordedDepth() - depth.peek();
    if (surplus > 0) {
      busy = true; // until the browser has gone there
      history.go(-surplus);
    }
    for (let step = recordedDepth() + 1; step <= depth.peek(); step++) history.pushState({ depth: step }, '');
  }

  async function onPopState() {
    if (!busy) {
      busy = true;
      while (depth.peek() > recordedDepth() && (await back()));
    }
    busy = false;
    record();
  }

  // A change of card may take several steps; only where it ends counts.
  const stop = effect(() => {
    depth.value;
    queueMicrotask(record);
  });
  window.addEventListener('popstate', onPopState);
  return () => {
    stop();
    window.removeEventListener('popstate', onPopState);
  };
}
