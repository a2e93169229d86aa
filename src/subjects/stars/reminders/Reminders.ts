import { getServerInstant } from '../../../core/time/TimeProvider';
import { instantOf } from '../../../core/time/wallClock';
import type { Occasion } from '../starredItems';

const CHECK_MS = 10_000;
const AHEAD_MS = 30_000;

/** Tells the attendee when something starred is about to begin: once, and one sheet at a time. */
export class Reminders {
  private readonly reminded = new Set<string>();
  private timer: ReturnType<typeof setInterval> | undefined;
  private isShowing = false;

  /** `show` resolves when the attendee has closed what it shows. */
  constructor(
    private readonly getItems: () => readonly Occasion[],
    private readonly show: (items: Occasion[]) => Promise<void>,
  ) {}

  /** Begins anew, as the stars have been read anew. */
  start() {
    this.reminded.clear();
    clearInterval(this.timer);
    this.timer = setInterval(() => this.check(), CHECK_MS);
    this.check();
  }

  private async check() {
    if (this.isShowing) return;
    const now = getServerInstant();
    const items = this.getItems().filter((item) => !this.reminded.has(item.Id) && isStarting(item, now));
    if (items.length === 0) return;

    this.isShowing = true;
    await this.show(items);
    this.isShowing = false;
    for (const { Id } of items) this.reminded.add(Id);
    this.check();
  }
}

function isStarting({ StartDateTimeUtc }: Occasion, now: number) {
  const start = instantOf(StartDateTimeUtc);
  return start - AHEAD_MS <= now && now < start;
}
