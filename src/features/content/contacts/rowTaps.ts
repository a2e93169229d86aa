import { checkOnline } from '../../../core/offline/checkOnline';

/** The second tap of a double tap would open everything twice. */
const TAP_PAUSE_MS = 1000;
let lastTap = Number.NEGATIVE_INFINITY;

/** Whether a tap on one of the organiser's rows counts. Without a network the attendee is told why it doesn't. */
export function takesTap({ needsNetwork = true } = {}) {
  const now = performance.now();
  if (now - lastTap < TAP_PAUSE_MS) return false;
  lastTap = now;
  return !needsNetwork || checkOnline();
}
