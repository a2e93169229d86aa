import { useLayoutEffect, useReducer, useState } from 'preact/hooks';

/** How long a frame may go on adding lines. The browser still has to paint them. */
const FRAME_BUDGET_MS = 8;
const LINES_AT_ONCE = 2;

/**
 * Which of the wanted lines to draw now, by their keys. New ones come in the given order, a few at a time and for as
 * long as the frame has time left: a quick device has them all in one frame, a slow one in the next few, and neither
 * stutters. `atOnce` never waits.
 */
export function usePace(wanted: readonly string[], { atOnce, isHeld }: { atOnce: string | null; isHeld: boolean }) {
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  const [pace] = useState(() => ({ drawn: new Set<string>(), frameBegan: null as number | null, isBehind: false }));
  const hasTime = () => pace.frameBegan === null || performance.now() - pace.frameBegan < FRAME_BUDGET_MS;

  const isDrawn = (key: string) => pace.drawn.has(key) || key === atOnce;
  const waiting = wanted.filter((key) => !isDrawn(key));
  const added = !isHeld && hasTime() ? waiting.slice(0, LINES_AT_ONCE) : [];
  pace.drawn = new Set([...wanted.filter(isDrawn), ...added]);

  pace.isBehind = waiting.length > added.length;

  if (added.length > 0 && pace.frameBegan === null) {
    pace.frameBegan = performance.now();
    afterPaint(() => {
      pace.frameBegan = null;
      if (pace.isBehind) redraw(undefined);
    });
  }

  useLayoutEffect(() => {
    if (pace.isBehind && hasTime()) redraw(undefined);
  });

  return pace.drawn;
}

/** By a message: timers are held back while a finger scrolls. */
function afterPaint(then: () => void) {
  requestAnimationFrame(() => {
    const { port1, port2 } = new MessageChannel();
    port1.onmessage = () => {
      port1.close();
      then();
    };
    port2.postMessage(null);
  });
}
