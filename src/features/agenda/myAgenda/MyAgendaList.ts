import { computed, type ReadonlySignal, signal } from '@preact/signals';
import { startOf } from '../../../core/time/EventDates';
import { getServerInstant } from '../../../core/time/TimeProvider';
import { instantOf } from '../../../core/time/wallClock';
import type { MyAgenda } from '../../../data/records/myAgenda';
import { arrange } from '../../../data/stores/arrange';
import { MyAgendas } from '../../../data/stores/stores';
import { ListPosition } from '../../../ui/list/ListPosition';
import { headingKey, type ListSource } from '../../../ui/list/lines';
import { findOnNow } from '../list/onNow';
import { dayHeading, inAttendeeTime } from './attendeeTime';

/** What the list shows: the entries by day, at the attendee's time. */
export class MyAgendaList implements ListSource<MyAgenda> {
  readonly position = new ListPosition();
  readonly question = signal('');

  constructor(
    private readonly entries: ReadonlySignal<readonly MyAgenda[]>,
    readonly nextPage?: () => void,
  ) {}

  readonly groups = computed(() =>
    arrange(this.entries.value.map(inAttendeeTime), {
      sort: MyAgendas.sort,
      group: { heading: dayHeading, by: 'Date' },
    }),
  );

  keyOf({ Id }: MyAgenda) {
    return Id;
  }

  /** Begins at what is on now or, in a break, at what comes next. */
  autoScroll() {
    const now = getServerInstant();
    const current = findOnNow(this.entries.peek(), now);
    const key = current?.Id ?? this.findNext(now);
    if (key) this.position.scrollTo(key);
  }

  /** A day's first entry stands below its heading, which has to be read, too. */
  private findNext(now: number) {
    const isToCome = (entry: MyAgenda) => instantOf(startOf(entry)) > now;
    const day = this.groups.peek().find(({ items }) => items.some(isToCome));
    const next = day?.items.find(isToCome);
    return day && next === day.items[0] ? headingKey(day.heading) : next?.Id;
  }
}
