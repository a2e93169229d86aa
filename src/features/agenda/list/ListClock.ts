import { signal } from '@preact/signals';
import type { Agenda } from '../../../data/records/agenda';
import { isOnNow } from './onNow';

/** How soon a row shows that its item has begun. */
const TICK_MS = 10_000;

/** The time by which a list marks what is on now. It only ticks while the list is on screen. */
export class ListClock {
  private readonly now = signal(Date.now());
  private timer: ReturnType<typeof setInterval> | undefined;

  /** Rows that call this while drawing follow the clock. */
  isOnNow(item: Agenda) {
    return isOnNow(item, this.now.value);
  }

  start() {
    this.stop();
    this.now.value = Date.now();
    this.timer = setInterval(() => {
      this.now.value = Date.now();
    }, TICK_MS);
  }

  stop() {
    clearInterval(this.timer);
  }
}
