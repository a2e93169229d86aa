import { isOnline, whenBackOnline } from '../offline/connection';

const LOOK_MS = 300_000;

/** For what nobody tells the app, however long it stays open: every five minutes, until the returned function is called. */
export function everyFewMinutes(look: () => unknown) {
  const timer = setInterval(() => isOnline() && look(), LOOK_MS);
  return () => clearInterval(timer);
}

/** The same for what is on screen, which also falls behind while there is no network. */
export function whenBehind(catchUp: () => unknown) {
  const endings = [everyFewMinutes(catchUp), whenBackOnline(catchUp)];
  return () => {
    for (const end of endings) end();
  };
}
