import { type ReadonlySignal, type Signal, signal } from '@preact/signals';
import { useLayoutEffect, useState } from 'preact/hooks';

/** How long a frame may go on adding lines. The browser still has to lay them out and to paint them. */
const BUDGET_MS = 4;
/** A frame that leaves lines over gives the next one twice its time, up to this: a moving list has to catch up. */
const LARGEST_BUDGET_MS = 12;

interface Settings {
  /** The line that never waits. */
  atOnce?: string | null;
  isHeld?: boolean;
}

/**
 * Whether each of the wanted lines is drawn by now, by its key. New ones come in the given order, one by one and for as
 * long as the frame has time left: a quick device has them all in a frame or two, a slow one in the next few, and
 * neither stutters.
 */
export function usePace(wanted: readonly string[], settings: Settings = {}) {
  const [pace] = useState(() => new Pace());
  pace.want(wanted, settings);
  useLayoutEffect(() => void pace.run());
  return pace.isDrawn;
}

class Pace {
  private lines = new Map<string, Signal<boolean>>();
  private isHeld = false;
  private isRunning = false;

  readonly isDrawn = (key: string): ReadonlySignal<boolean> => this.lines.get(key) ?? signal(false);

  want(keys: readonly string[], { atOnce, isHeld = false }: Settings) {
    this.isHeld = isHeld;
    this.lines = new Map(keys.map((key) => [key, this.lines.get(key) ?? signal(false)]));
    const urgent = this.lines.get(atOnce ?? '');
    if (urgent) urgent.value = true;
  }

  async run() {
    if (this.isRunning) return;
    this.isRunning = true;
    for (let budget = BUDGET_MS; this.next(); budget = Math.min(2 * budget, LARGEST_BUDGET_MS)) {
      await new Promise(requestAnimationFrame);
      await this.fillFrame(budget);
    }
    this.isRunning = false;
  }

  private async fillFrame(budget: number) {
    const end = performance.now() + budget;
    for (let line = this.next(); line && performance.now() < end; line = this.next()) {
      line.value = true;
      await null; // until it has been drawn
    }
  }

  private next() {
    if (this.isHeld) return;
    for (const line of this.lines.values()) if (!line.peek()) return line;
  }
}
