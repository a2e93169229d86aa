import { computed, type ReadonlySignal, signal } from '@preact/signals';
import type { MyAgenda } from '../../../data/records/myAgenda';
import { arrange } from '../../../data/stores/arrange';
import { MyAgendas } from '../../../data/stores/stores';
import { ListPosition } from '../../../ui/list/ListPosition';
import type { ListSource } from '../../../ui/list/lines';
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

  /** Brings what is on now to the top. */
  autoScroll() {
    const current = findOnNow(this.entries.peek(), Date.now());
    if (current) this.position.scrollTo(current.Id);
  }
}
