import { computed, effect, type ReadonlySignal, signal, untracked } from '@preact/signals';
import { today } from '../../core/time/today';
import { formatClock } from '../../core/time/wallClock';
import type { Day } from './days';
import { hasTabs } from './Selector';

/** Which day a list shows. It begins at today, where the list has it, and goes on to the next when that has come. */
export class DayChoice {
  readonly chosen = signal<Day>('');
  private readonly endings: (() => void)[];

  constructor(
    /** All that the list has, in their order. */
    readonly days: ReadonlySignal<readonly Day[]>,
  ) {
    const current = computed(currentDay); // changes with the day only, not with all that it is worked out from
    this.endings = [
      // The day's last item may have been moved to another day.
      effect(() => {
        if (this.chosen.value && !this.days.value.includes(this.chosen.value)) untracked(() => this.begin());
      }),
      effect(() => {
        const day = current.value;
        untracked(() => this.goOnTo(day));
      }),
    ];
  }

  begin() {
    const [days, current] = [this.days.peek(), currentDay()];
    if (days.includes(current)) this.chosen.value = current;
    else if (hasTabs()) this.chosen.value = days[0] ?? '';
    else if (!days.includes(this.chosen.peek())) this.chosen.value = '';
  }

  dispose() {
    for (const end of this.endings) end();
  }

  /** A day that is yet to come stays: somebody is reading it. */
  private goOnTo(day: Day) {
    if (this.chosen.peek() < day && this.days.peek().includes(day)) this.chosen.value = day;
  }
}

const currentDay = (): Day => formatClock(today(), 'YYYY-MM-DD');
