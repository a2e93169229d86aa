import type { HubMessage } from '../../core/hub/hubEvents';
import { changeComponentData } from '../ComponentDataHelper';
import { RecordStore } from '../stores/RecordStore';
import type { StoreEntry } from '../stores/StoreEntry';

type Change = HubMessage<'sessionsUpdated'>;

/** One list of the programme, in memory and on the device. */
export class ProgrammeStore<Item extends object> extends RecordStore<Item> {
  /** Changes that the device doesn't have yet. Records that arrive meanwhile may be older than they are. */
  private unsettled: Change[] = [];
  private lastChange: Promise<unknown> | undefined;

  constructor(
    entry: StoreEntry<Item>,
    componentId: string,
    private readonly changeRecord: (record: Item, change: Change) => Item,
  ) {
    super(entry, componentId);
  }

  override replace(records: readonly Item[]) {
    super.replace(this.unsettled.reduce((changed, change) => this.withChange(changed, change), records));
  }

  /** Shows at once. The device gets it after all that was asked for earlier and could undo it, such as `download`. */
  change(change: Change, download: Promise<unknown> | undefined) {
    super.replace(this.withChange(this.records, change));
    this.unsettled = [...this.unsettled, change];
    this.lastChange = Promise.allSettled([this.lastChange, this.request, download]).then(() => this.settle(change));
    return this.lastChange;
  }

  private async settle(change: Change) {
    try {
      await changeComponentData<readonly Item[]>(this.storageId, (records) => this.withChange(records, change));
    } finally {
      this.unsettled = this.unsettled.filter((other) => other !== change);
    }
  }

  /** The same list when the change concerns none of its records. */
  private withChange(records: readonly Item[], change: Change) {
    const changed = records.map((record) => this.changeRecord(record, change));
    return changed.some((record, index) => record !== records[index]) ? changed : records;
  }
}
