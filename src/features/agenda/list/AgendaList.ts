import { batch, computed, effect, signal, untracked } from '@preact/signals';
import { getServerInstant } from '../../../core/time/TimeProvider';
import type { Agenda } from '../../../data/records/agenda';
import { arrange } from '../../../data/stores/arrange';
import type { Collection } from '../../../data/stores/Collection';
import { Agendas } from '../../../data/stores/stores';
import { isSet } from '../../../subjects/filters/fields';
import { DayChoice } from '../../../subjects/selectors/DayChoice';
import { dayLabel, dayOf, daysOf } from '../../../subjects/selectors/days';
import { ListPosition } from '../../../ui/list/ListPosition';
import type { ListSource } from '../../../ui/list/lines';
import { itemsInAttendeeTime } from '../attendeeTime';
import { applied } from '../filter/AgendaFilterHelper';
import { keepOffered, NO_FILTER, optionsOf } from '../filter/filterOptions';
import { matches, prepareSearch } from '../filter/matches';
import { findOnNow } from './onNow';

/** What the list shows: the store's items at the attendee's time, filtered, of one day or of all. */
export class AgendaList implements ListSource<Agenda> {
  readonly position = new ListPosition();

  /** Nothing is worked out before the day is chosen: all days together would only be thrown away. */
  private readonly isOpen = signal(false);
  private readonly items = computed(() => (this.isOpen.value ? itemsInAttendeeTime(this.store.records) : []));

  readonly filterOptions = computed(() => optionsOf(this.items.value));
  private readonly filter = computed(() =>
    isSet(applied.value) ? keepOffered(applied.value, this.filterOptions.value) : NO_FILTER,
  );
  readonly isFiltered = computed(() => isSet(this.filter.value));
  private readonly found = computed(() =>
    this.isFiltered.value ? this.items.value.filter((item) => matches(item, this.filter.value)) : this.items.value,
  );

  readonly day = new DayChoice(computed(() => daysOf(this.found.value)));
  readonly groups = computed(() => {
    const day = this.day.chosen.value;
    const items = day ? this.found.value.filter((item) => dayOf(item) === day) : this.found.value;
    const heading = (item: Agenda) => dayLabel(dayOf(item));
    return arrange(items, { sort: Agendas.sort, group: day ? undefined : { heading, by: 'Date' } });
  });

  /** The list scrolls anew when this changes: for another day or filter, not for a changed item. */
  readonly question = computed(() => [this.day.chosen.value, ...Object.values(this.filter.value)].join('\n'));

  private readonly stopScrolling: () => void;

  constructor(private readonly store: Collection<Agenda>) {
    this.stopScrolling = effect(() => {
      this.question.value;
      this.autoScroll();
    });
  }

  keyOf({ Id }: Agenda) {
    return Id;
  }

  opens({ AgendaType }: Agenda) {
    return AgendaType !== 'Heading';
  }

  /** Begins at today, where the event has it. */
  open() {
    batch(() => {
      this.isOpen.value = true;
      this.day.begin();
    });
    this.autoScroll();
  }

  /** For who opens the filter. */
  prepareSearch() {
    return prepareSearch(this.items.peek());
  }

  /** Of all days. */
  get foundCount() {
    return this.found.value.length;
  }

  get shown() {
    return this.groups.value.flatMap(({ items }) => items);
  }

  dispose() {
    this.stopScrolling();
    this.day.dispose();
  }

  /** Brings what is on now to the top. */
  private autoScroll() {
    const current = untracked(() => findOnNow(this.shown, getServerInstant()));
    if (current) this.position.scrollTo(current.Id);
  }
}

const madeAhead = new WeakMap<Collection<Agenda>, AgendaList>();

/** Hundreds of items take long to put into the attendee's time and order, so a list may be made before its card. */
export function makeListAhead(store: Collection<Agenda>) {
  const list = new AgendaList(store);
  list.open();
  madeAhead.set(store, list);
}

/** Whoever takes the list disposes of it. */
export function takeList(store: Collection<Agenda>) {
  const list = madeAhead.get(store) ?? new AgendaList(store);
  madeAhead.delete(store);
  list.position.wanted.value = null; // what was on when it was made may be long over
  return list;
}
