import { useEffect, useState } from 'preact/hooks';
import { getMessage } from '../../core/app';
import { logFailure } from '../../core/log';
import { whenBackOnline } from '../../core/offline/connection';
import type { Parameters } from '../../data/rest';
import { RecordStore } from '../../data/stores/RecordStore';
import type { StoreEntry } from '../../data/stores/StoreEntry';
import { offlineText } from '../../subjects/lists/ListCard';
import type { OpenAllocation } from './OpenAllocation';

/** A list that the platform makes for one page of an allocation, and that nobody needs afterwards. */
export class RequestedList<Item extends object> {
  readonly store: RecordStore<Item>;
  private filter = '';

  constructor(
    entry: StoreEntry<Item>,
    componentId: string,
    private readonly parameters: Parameters,
  ) {
    this.store = new RecordStore(entry, componentId);
  }

  /** The same text again asks again only after a failure. */
  search(filter: string) {
    if (filter === this.filter && !this.store.isOutdated.peek()) return;
    this.filter = filter;
    this.store.replace([]);
    this.load();
  }

  load() {
    const { filter } = this;
    this.store
      .load({ ...this.parameters, ...(filter && { filter }) })
      .catch((error) => logFailure('Loading a list of tables or people', error));
  }

  /** What stands in the list while it has no rows. */
  emptyText(none: string) {
    if (this.store.isLoading) return getMessage('Loading', 'Loading');
    if (!this.store.isOutdated.value) return none;
    return offlineText() ?? getMessage('UnableToLoadData', 'Unable to load data');
  }
}

/** Asks again whenever the seats may have changed. */
export function useRequestedList<Item extends object>(opened: OpenAllocation, make: () => RequestedList<Item>) {
  const [list] = useState(make);
  const allocation = opened.allocation.value;
  useEffect(() => list.load(), [list, allocation]);
  useEffect(() => whenBackOnline(() => list.load()), [list]);
  return list;
}
