import { computed, signal } from '@preact/signals';
import { layers } from './layers/layers';

/** The screen as a whole: which view fills it, and whether it takes taps. */
export const activeView = signal<string | null>(null);

const maskHolders = signal(0);
export const masked = computed(() => maskHolders.value > 0);
const navigating = signal(false);

/** Drawn all the same, so that its pictures come and it is complete when the splash ends. */
export const isBehindSplash = () => layers.splash.shown.value.length > 0;

/** The style classes of what fills the window. */
export const viewportCss = () =>
  ['viewport', (masked.value || isBehindSplash()) && 'disable-click', navigating.value && 'disable-click2']
    .filter(Boolean)
    .join(' ');

/** Views are named here and drawn by the table of views in `app/`. */
export function showView(alias: string | null) {
  activeView.value = alias;
}

/** Work that never ends must not lock the attendee out. */
const MASK_LIMIT_MS = 30_000;

/** For `underMask`. The mask stays until the last holder has called the function that it was given. */
export function holdMask() {
  let isHeld = true;
  const limit = setTimeout(release, MASK_LIMIT_MS);
  maskHolders.value = maskHolders.peek() + 1;

  function release() {
    if (!isHeld) return;
    isHeld = false;
    clearTimeout(limit);
    maskHolders.value = maskHolders.peek() - 1;
  }
  return release;
}

/** How far the bars and the player of the page in sight reach into the screen. What floats leaves them free. */
export const barsInSight = signal({ top: 0, right: 0, bottom: 0, left: 0 });

const TAP_BLOCK_MS = 500;
let blockEnd: ReturnType<typeof setTimeout> | undefined;

/** Ignores taps while a page or a card slides in, so that a double tap opens one thing. */
export function blockTaps() {
  navigating.value = true;
  clearTimeout(blockEnd);
  blockEnd = setTimeout(() => {
    navigating.value = false;
  }, TAP_BLOCK_MS);
}
