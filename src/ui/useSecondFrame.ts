import { useLayoutEffect, useState } from 'preact/hooks';
import * as frameClock from './frameClock';

/** False in a component's first frame, if it `waits`: for what would make that frame too long, and isn't missed in it. */
export function useSecondFrame(waits = true) {
  const [hasCome, setHasCome] = useState(!waits);
  useLayoutEffect(() => {
    if (hasCome) return;
    return frameClock.startAfterPaint(() => setHasCome(true));
  }, []);
  return hasCome;
}
