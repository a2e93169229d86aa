import { batch, computed, signal } from '@preact/signals';
import type { ListSource } from '../../ui/list/lines';
import type { RecordType } from '../records/record';
import { type Arrangement, inGroups, inOrder } from './arrange';
import { createSearch } from './search';

export interface CollectionSettings<Item extends object> extends Arrangement<Item> {
  /** Without it the records are stored with all that the platform sent. */
  record?: RecordType<Item>;
  /** How many more records show whenever the attendee reaches the end of the list. */
  pageSize?: number;
  /** The members that a search looks into. */
  searched?: readonly (keyof Item)[];
}

type Test<Item> = (record: Item) => boolean;

/**
 * Records as a list shows them: filtered, searched, sorted and under headings. They are replaced, never
 * changed, so whoever shows one sees at once that it is another.
 */
export class Collection<Item extends object> implements ListSource<Item> {
  private readonly held = signal<readonly Item[]>([]);
  private readonly filters = signal<ReadonlyMap<string, Test<Item>>>(new Map());
  private readonly typed = signal('');
  private readonly pages = signal(1);
  private readonly searched;
  private readonly pageSize;
  private readonly id;
  private readonly arrangement;

  /** What a record has to pass to be shown. */
  private readonly tests = computed(() => {
    const filters = [...this.filters.value.values()];
    return this.typed.value ? [...filters, createSearch(this.typed.value, this.searched)] : filters;
  });

  /** Whatever is narrowed or arranged anew is read from the top. */
  readonly question = computed(() => [this.tests.value, this.arrangement.value]);

  /** Before pages are cut: a page that put its rows above those in sight would take the attendee past them. */
  private readonly sorted = computed(() => inOrder(this.records, this.arrangement.value));

  /** What the filters and the search let through, up to the limit and one more, which tells that there is more. */
  private readonly found = computed(() => {
    const tests = this.tests.value;
    const limit = this.limit;
    const found: Item[] = [];
    for (const record of this.sorted.value) {
      if (found.length > limit) break;
      if (tests.every((test) => test(record))) found.push(record);
    }
    return found;
  });

  readonly groups = computed(() => inGroups(this.found.value.slice(0, this.limit), this.arrangement.value));

  constructor(settings: CollectionSettings<Item>) {
    this.arrangement = signal<Arrangement<Item>>(settings);
    this.searched = settings.searched ?? [];
    this.pageSize = settings.pageSize ?? Number.POSITIVE_INFINITY;
    this.id = (settings.record?.id ?? 'Id') as keyof Item;
  }

  /** All records, in the order in which they came. */
  get records() {
    return this.held.value;
  }

  get searchText() {
    return this.typed.value;
  }

  /** How many records show, as far as the attendee has scrolled. */
  private get limit() {
    return this.pages.value * this.pageSize;
  }

  keyOf(record: Item) {
    return String(record[this.id]);
  }

  /** As it is now, for a page that stays open while newer data arrives. */
  latest(record: Item) {
    return this.find(this.keyOf(record)) ?? record;
  }

  protected find(key: string) {
    return this.records.find((record) => this.keyOf(record) === String(key)); // platforms send numbers, too
  }

  nextPage() {
    if (this.found.value.length > this.limit) this.pages.value += 1;
  }

  replace(records: readonly Item[]) {
    this.held.value = records;
  }

  /** A record that is held already takes the place of its older form. */
  add(records: readonly Item[]) {
    const byKey = new Map([...this.held.value, ...records].map((record) => [this.keyOf(record), record]));
    this.held.value = [...byKey.values()];
  }

  update(id: string, changes: Partial<Item>) {
    this.held.value = this.held.value.map((record) => (this.keyOf(record) === id ? { ...record, ...changes } : record));
  }

  /** Shows the records that hold every word of the text; the empty text shows all again. */
  search(text: string) {
    batch(() => {
      this.typed.value = text;
      this.pages.value = 1;
    });
  }

  /** From now on sorts and groups in another way. */
  arrange(arrangement: Arrangement<Item>) {
    if (this.arrangement.peek() === arrangement) return;
    batch(() => {
      this.arrangement.value = arrangement;
      this.pages.value = 1;
    });
  }

  /**
   * Keeps what passes, until a filter of the same name takes its place or null removes it. The list follows the signals
   * that the test reads, such as who is online, and stays where it is.
   */
  filter(name: string, test: Test<Item> | null) {
    const filters = new Map(this.filters.value);
    if (test) filters.set(name, test);
    else filters.delete(name);
    batch(() => {
      this.filters.value = filters;
      this.pages.value = 1;
    });
  }
}
