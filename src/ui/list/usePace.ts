import { type ReadonlySignal, type Signal, signal } from '@preact/signals';
import { useLayoutEffect, useState } from 'preact/hooks';
import * as frameClock from '../frameClock';

/** How long a frame may go on adding lines. The browser still has to paint them, and maybe to lay them out. */
const BUDGET_MS = { laidOutAtOnce: 8, laidOutLater: 2 };

/** How far a line has come. Only one that goes in steps stops at the two in the middle. */
export type Stage = 'waiting' | 'built' | 'laidOut' | 'shown';

const NEXT: Record<Stage, Stage> = { waiting: 'built', built: 'laidOut', laidOut: 'shown', shown: 'shown' };

interface Settings {
  /** The line that never waits. */
  atOnce?: string | null;
  isHeld?: boolean;
  /** As in a list that moves: nothing measures a new line before the browser does. */
  isLaidOutLater?: boolean;
  /**
   * From this one of the wanted lines on, each is built, laid out and painted in a frame of its own: for lines that are
   * more than a slow device can do in one, and that nobody misses yet.
   */
  inStepsFrom?: number;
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
    this.stages = new Map(keys.map((key) => [key, this.stages.get(key) ?? signal<Stage>('waiting')]));
    const atOnce = settings.atOnce && this.stages.get(settings.atOnce);
    if (atOnce) atOnce.value = 'shown';
    if (this.due()?.inSteps) frameClock.start(); // drawing the list itself may be all that this frame has room for
  }

  async run() {
    if (this.isRunning) return;
    this.isRunning = true;
    for (let due = this.due(); due; due = this.due()) await this.advance(due.stage, due.inSteps);
    this.isRunning = false;
  }

  private due() {
    const { isHeld, inStepsFrom = Infinity } = this.settings;
    const stages = isHeld ? [] : [...this.stages.values()];
    const place = stages.findIndex((stage) => stage.peek() !== 'shown');
    const stage = stages[place];
    return stage && { stage, inSteps: place >= inStepsFrom };
  }

  /** The line has been drawn, and its time is on the clock, when whoever awaits this goes on. */
  private advance(stage: Signal<Stage>, inSteps: boolean) {
    const budget = BUDGET_MS[this.settings.isLaidOutLater ? 'laidOutLater' : 'laidOutAtOnce'];
    if (frameClock.spentMs() >= budget) return frameClock.nextFrame();
    frameClock.start();
    stage.value = inSteps ? NEXT[stage.peek()] : 'shown';
    // The browser lays out and paints when the frame's scripts have ended, so the clock doesn't see that.
    if (inSteps && stage.peek() !== 'built') return frameClock.nextFrame();
  }
}
