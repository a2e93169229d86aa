import { type ReadonlySignal, type Signal, signal } from '@preact/signals';
import { useLayoutEffect, useState } from 'preact/hooks';
import * as frameClock from '../frameClock';

/** How long a frame may go on adding lines. The browser still has to paint them and, in a moving list, to lay them out. */
const BUDGET_MS = { standing: 8, scrolling: 2 };

/** How far a line has come. Only a large one in a moving list stops at the two in the middle. */
export type Stage = 'waiting' | 'built' | 'laidOut' | 'shown';

const NEXT: Record<Stage, Stage> = { waiting: 'built', built: 'laidOut', laidOut: 'shown', shown: 'shown' };

interface Settings {
  /** The line that never waits. */
  atOnce?: string | null;
  isHeld?: boolean;
  isScrolling?: boolean;
  /** Building a line, laying it out and painting it are together more than a slow device can do in a frame. */
  areLarge?: boolean;
}

/**
 * How far each of the wanted lines is to be drawn now, by its key. New ones come in the given order, one by one and for
 * as long as the frame has time left: a quick device has them all in a frame or two, a slow one in the next few, and
 * neither stutters.
 */
export function usePace(wanted: readonly string[], settings: Settings = {}) {
  const [pace] = useState(() => new Pace());
  pace.want(wanted, settings);
  useLayoutEffect(() => void pace.run());
  return pace.stageOf;
}

class Pace {
  private stages = new Map<string, Signal<Stage>>();
  private settings: Settings = {};
  private isRunning = false;

  readonly stageOf = (key: string): ReadonlySignal<Stage> => this.stages.get(key) ?? signal('waiting');

  want(keys: readonly string[], settings: Settings) {
    this.settings = settings;
    if (this.goesInSteps) frameClock.start(); // drawing the list itself may be all that this frame has room for
    this.stages = new Map(keys.map((key) => [key, this.stages.get(key) ?? signal<Stage>('waiting')]));
    const atOnce = settings.atOnce && this.stages.get(settings.atOnce);
    if (atOnce) atOnce.value = 'shown';
  }

  async run() {
    if (this.isRunning) return;
    this.isRunning = true;
    for (let due = this.due(); due; due = this.due()) await this.advance(due);
    this.isRunning = false;
  }

  private get goesInSteps() {
    return this.settings.areLarge && this.settings.isScrolling;
  }

  private due() {
    if (this.settings.isHeld) return;
    for (const stage of this.stages.values()) if (stage.peek() !== 'shown') return stage;
  }

  /** The line has been drawn, and its time is on the clock, when whoever awaits this goes on. */
  private advance(stage: Signal<Stage>) {
    const budget = BUDGET_MS[this.settings.isScrolling ? 'scrolling' : 'standing'];
    if (frameClock.spentMs() >= budget) return frameClock.nextFrame();
    frameClock.start();
    stage.value = this.goesInSteps ? NEXT[stage.peek()] : 'shown';
    // The browser lays out and paints when the frame's scripts have ended, so the clock doesn't see that.
    if (this.goesInSteps && stage.peek() !== 'built') return frameClock.nextFrame();
  }
}
