import { isOnline, whenBackOnline } from '../offline/connection';

const LOOK_MS = 300_000;

/**
 * For what nobody tells the app, however long it stays open: every five minutes, until the returned function is called. What
 * is long and out of sight can wait for several of them.
 */
export function everyFewMinutes(look: () => unknown, times = 1) {
  const timer = setInterval(() => isOnline() && look(), times * LOOK_MS);
  return () => clearInterval(timer);
}

/** The same for what is on screen, which also falls behind while there is no network. */
export function whenBehind(catchUp: () => unknown) {
  const endings = [everyFewMinutes(catchUp), whenBackOnline(catchUp)];
  return () => {
    for (const end of endings) end();
  };
}
