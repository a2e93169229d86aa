import { useLayoutEffect, useState } from 'preact/hooks';
import { afterPaint } from './afterPaint';
import * as frameClock from './frameClock';

/** False in a component's first frame, if it `waits`: for what would make that frame too long, and isn't missed in it. */
export function useSecondFrame(waits = true) {
  const [hasCome, setHasCome] = useState(!waits);
  useLayoutEffect(() => {
    if (hasCome) return;
    return afterPaint(() => {
      frameClock.start();
      setHasCome(true);
    });
  }, []);
  return hasCome;
}
