import { computed } from '@preact/signals';
import { activeView, isBehindSplash } from '../../ui/screen';
import { endsInTime } from './patience';

/** A start that takes longer waits for the network, and what is held back for it would only come later. */
const LATEST_MS = 1000;

const isSomethingShown = computed(() => activeView.value !== null || isBehindSplash());

const painted = () => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));

async function untilComplete() {
  let stopWatching = () => {};
  await new Promise((resolve) => {
    stopWatching = isSomethingShown.subscribe((isShown) => isShown && resolve(isShown));
  });
  stopWatching();
  await painted();
  await Promise.allSettled([document.fonts.ready, ...Array.from(document.images, (picture) => picture.decode())]);
  await painted();
}

let complete: Promise<void> | undefined;

/** For what the first screen doesn't need, and would take the device and the network from its letters and pictures. */
export function afterFirstScreen() {
  complete ??= untilComplete();
  return endsInTime(complete, LATEST_MS);
}
