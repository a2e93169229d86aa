import { computed, effect, type ReadonlySignal, signal, untracked } from '@preact/signals';
import { todayAtEvent, todayOnDevice } from '../../core/time/today';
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
    /** Whether the list's days are those of the device's zone, or else the event's. */
    readonly isDeviceTime: ReadonlySignal<boolean>,
  ) {
    const today = computed(() => this.today()); // changes with the day only, not with all that it is worked out from
    this.endings = [
      // The day's last item may have been moved to another day.
      effect(() => {
        if (this.chosen.value && !this.days.value.includes(this.chosen.value)) untracked(() => this.begin());
      }),
      effect(() => {
        const day = today.value;
        untracked(() => this.goOnTo(day));
      }),
    ];
  }

  begin() {
    const [days, today] = [this.days.peek(), this.today()];
    if (days.includes(today)) this.chosen.value = today;
    else if (hasTabs()) this.chosen.value = days[0] ?? '';
    else if (!days.includes(this.chosen.peek())) this.chosen.value = '';
  }

  dispose() {
    for (const end of this.endings) end();
  }

  private today(): Day {
    return formatClock(hasTabs() && this.isDeviceTime.value ? todayOnDevice() : todayAtEvent(), 'YYYY-MM-DD');
  }

  /** A day that is yet to come stays: somebody is reading it. */
  private goOnTo(today: Day) {
    if (this.chosen.peek() < today && this.days.peek().includes(today)) this.chosen.value = today;
  }
}
