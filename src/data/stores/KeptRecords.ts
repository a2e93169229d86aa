import { guid } from '../../core/Helper';

/**
 * Records that wait on the device, across restarts, until they are removed one by one. Each has a key of
 * its own in the local storage: two open windows never overwrite each other's.
 */
export class KeptRecords<Item extends object> {
  private readonly keys = new WeakMap<Item, string>();

  constructor(private readonly name: string) {}

  /** In the order in which they were added. */
  all(): Item[] {
    const isOurs = new RegExp(`^${this.name}-\\d+-`);
    const keys = Object.keys(localStorage).filter((key) => isOurs.test(key));
    return keys.sort().map((key) => {
      const record: Item = JSON.parse(localStorage.getItem(key) ?? '');
      this.keys.set(record, key);
      return record;
    });
  }

  add(record: Item) {
    const key = `${this.name}-${Date.now()}-${guid()}`;
    localStorage.setItem(key, JSON.stringify(record));
    this.keys.set(record, key);
  }

  remove(record: Item) {
    const key = this.keys.get(record);
    if (key) localStorage.removeItem(key);
  }
}
