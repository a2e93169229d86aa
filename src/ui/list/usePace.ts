import { useLayoutEffect, useReducer, useRef } from 'preact/hooks';
import * as frameClock from '../frameClock';

/** How long a frame may go on adding lines. The browser still has to paint them and, in a moving list, to lay them out. */
const BUDGET_MS = { standing: 8, scrolling: 2 };

interface Settings {
  /** The line that never waits. */
  atOnce?: string | null;
  isHeld?: boolean;
  isScrolling?: boolean;
}

/**
 * Which of the wanted lines to draw now, by their keys. New ones come in the given order, one by one and for as long as
 * the frame has time left: a quick device has them all in a frame or two, a slow one in the next few, and neither
 * stutters.
 */
export function usePace(wanted: readonly string[], { atOnce, isHeld, isScrolling }: Settings = {}) {
  const [, redraw] = useReducer<number, void>((count) => count + 1, 0);
  const drawn = useRef<ReadonlySet<string>>(new Set());
  const hasTime = () => frameClock.spentMs() < BUDGET_MS[isScrolling ? 'scrolling' : 'standing'];

  const isDrawn = (key: string) => drawn.current.has(key) || key === atOnce;
  const waiting = wanted.filter((key) => !isDrawn(key));
  const added = !isHeld && hasTime() ? waiting.slice(0, 1) : [];
  drawn.current = new Set([...wanted.filter(isDrawn), ...added]);
  if (added.length > 0) frameClock.start();

  useLayoutEffect(() => {
    if (waiting.length === added.length) return;
    if (hasTime()) return redraw();
    // In a list that moves, the frame's scroll event comes first, and draws what is due along with its own changes.
    let frame = requestAnimationFrame(function goOn() {
      if (hasTime()) redraw();
      else frame = requestAnimationFrame(goOn);
    });
    return () => cancelAnimationFrame(frame);
  });

  return drawn.current;
}
