import { untracked } from '@preact/signals';
import type { RecordStore } from './RecordStore';

/**
 * The store of each component for the whole run, whichever cards show it. It is made when it is first asked for, and
 * has newer data as soon as the device has it.
 */
export function storeOfEach<Store extends Pick<RecordStore<object>, 'followDevice'>>(make: (id: string) => Store) {
  const stores = new Map<string, Store>();
  return (componentId: string) => {
    const known = stores.get(componentId);
    if (known) return known;
    const store = untracked(() => make(componentId));
    store.followDevice();
    stores.set(componentId, store);
    return store;
  };
}
