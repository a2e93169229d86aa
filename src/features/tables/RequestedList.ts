import { signal } from '@preact/signals';
import { useEffect, useState } from 'preact/hooks';
import { getMessage } from '../../core/app';
import { logFailure } from '../../core/log';
import { whenBackOnline } from '../../core/offline/connection';
import { Turns } from '../../core/waiting/Turns';
import { tellFailure } from '../../core/waiting/underMask';
import type { Parameters } from '../../data/rest';
import { RecordStore } from '../../data/stores/RecordStore';
import type { StoreEntry } from '../../data/stores/StoreEntry';
import { offlineText } from '../../subjects/lists/ListCard';
import type { OpenAllocation } from './OpenAllocation';

/** A list that the platform makes for one page of an allocation, and that nobody needs afterwards. */
export class RequestedList<Item extends object> {
  readonly store: RecordStore<Item>;
  private readonly turns = new Turns();
  private readonly hasFailed = signal(false);
  private filter = '';
  /** The one to which the rows answer. */
  private answered = '';

  constructor(
    entry: StoreEntry<Item>,
    componentId: string,
    private readonly parameters: Parameters,
  ) {
    this.store = new RecordStore(entry, componentId);
  }

  search(filter: string) {
    if (filter === this.filter) return;
    this.filter = filter;
    this.load();
  }

  async load() {
    const isInTurn = this.turns.begin();
    const { filter } = this;
    try {
      await this.store.load({ ...this.parameters, ...(filter && { filter }) });
      if (!isInTurn()) return;
      this.answered = filter;
      this.hasFailed.value = false;
    } catch (error) {
      if (!isInTurn()) return;
      logFailure('Loading a list of tables or people', error);
      if (filter !== this.answered) this.store.replace([]);
      this.hasFailed.value = true;
    }
  }

  /** Undefined when the whole list lacks it, and when nobody could tell. */
  async seek(key: string) {
    try {
      return await this.store.seek(key);
    } catch (error) {
      tellFailure({ what: 'Looking for a table', text: getMessage('UnableToLoadData', 'Unable to load data') }, error);
    }
  }

  /** What stands in the list while it has no rows. */
  emptyText(none: string) {
    if (this.turns.isWaiting.value) return getMessage('Loading', 'Loading');
    return this.hasFailed.value ? (offlineText() ?? getMessage('UnableToLoadData', 'Unable to load data')) : none;
  }
}

/** Asks again whenever the seats may have changed. */
export function useRequestedList<Item extends object>(opened: OpenAllocation, make: () => RequestedList<Item>) {
  const [list] = useState(make);
  const allocation = opened.allocation.value;
  useEffect(() => {
    list.load();
  }, [list, allocation]);
  useEffect(() => whenBackOnline(() => list.load()), [list]);
  return list;
}
