import { signal } from '@preact/signals';

/**
 * The screen as a whole: which view fills it, and whether it takes taps. Masks are not counted: one
 * `unmask` ends every `mask` before it, so no forgotten mask can lock the attendee out.
 */
export const activeView = signal<string | null>(null);
export const masked = signal(false);
export const navigating = signal(false);

/** Views are named here and drawn by the table of views in `app/`. */
export function showView(alias: string | null) {
  activeView.value = alias;
}

export function mask() {
  masked.value = true;
}

export function unmask() {
  masked.value = false;
}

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
