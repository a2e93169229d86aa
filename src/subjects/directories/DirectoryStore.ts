import { whenIdle } from '../../core/waiting/whenIdle';
import type { Person } from '../../data/records/people';
import { RecordStore } from '../../data/stores/RecordStore';
import { prepareSearch } from '../../data/stores/search';
import { asShared } from '../people/asShared';

/** Holds only what people share, so that neither a search nor a letter of the list gives the rest away. */
export class DirectoryStore<Item extends Person> extends RecordStore<Item> {
  override replace(records: readonly Item[]) {
    super.replace(records.map(asShared));
    whenIdle().then(() => prepareSearch(this.records, this.entry.searched));
  }
}
