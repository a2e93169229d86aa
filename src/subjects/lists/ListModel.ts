import { signal } from '@preact/signals';
import { logFailure } from '../../core/log';
import { isOnline } from '../../core/offline/connection';
import { carryOut } from '../../core/waiting/duties';
import { tellFailure, underBriefMask } from '../../core/waiting/underMask';
import { whenBehind } from '../../core/waiting/whenBehind';
import { downloadIfChanged, pullRefresh } from '../../data/stores/pullRefresh';
import { RecordStore } from '../../data/stores/RecordStore';
import { failureTextOf, type StoreEntry } from '../../data/stores/StoreEntry';
import type { Card } from '../../navigation/cards/Card';
import { checkAutoNavigationToItem } from '../../navigation/NavigationHelper';
import { ListPosition } from '../../ui/list/ListPosition';
import type { ListSource } from '../../ui/list/lines';

/**
 * An open card with a list, wherever its records come from. It serves as it is; a card that does more extends it.
 */
export class ListModel<Item extends object> {
  readonly store: RecordStore<Item>;
  /** What is drawn: the store's records, unless the card derives something else from them. */
  readonly list: ListSource<Item> & { position?: ListPosition };
  /** Of a list without one of its own: it begins where the attendee left it when it is drawn again. */
  readonly position = new ListPosition();
  /** True until the list has been filled, and while it is being renewed. */
  readonly isLoading = signal(true);
  /** Called by `dispose`. */
  protected readonly endings: (() => void)[] = [];
  private loads = 0;
  /** What is on its way was asked for earlier, and may lack what has been missed since. */
  private isBehind = false;
  /** The list has failed to open. What the device gets later opens it after all. */
  private readonly isMissed = signal(false);
  /** False while the list makes up for what it has missed. That masks and tells nothing: a list that never came says so. */
  protected isAsked = true;

  /** With an entry of the table of stores the card makes its own store. */
  constructor(
    readonly card: Card,
    records: StoreEntry<Item> | RecordStore<Item>,
  ) {
    this.store = records instanceof RecordStore ? records : new RecordStore(records, card.component.Id);
    this.list = this.store;
    if (this.store !== records) this.endings.push(this.store.followDevice());
    this.endings.push(
      whenBehind(() => this.catchUp()),
      carryOut({ while: () => this.isMissed.value && this.store.isOpen, run: () => this.onOpened() }),
    );
  }

  /** A tap on a row. `part` is the `data-part` of what was tapped inside it. */
  onTap?(item: Item, part?: string): unknown;

  /** Opens the item of a tapped push. */
  protected autoNavigateToItem?(itemId: string, type?: string): void;

  /** On every show: first what the device has, then what the platform says, then the item that a push asked for. */
  async onShow() {
    await this.whileLoading(async () => {
      this.isMissed.value = false;
      if (!this.store.isOpen && !(await this.open())) {
        this.isMissed.value = true;
        return;
      }
      this.onOpened();
      if (isOnline()) await this.renew();
    });
    checkAutoNavigationToItem(this.card.component.Id, (itemId, type) => this.autoNavigateToItem?.(itemId, type));
  }

  onHide() {}

  /** The attendee pulls the list down, or presses its button. Answers whether it is up to date. */
  readonly onRefresh = () => this.whileLoading(() => this.refresh());

  dispose() {
    this.onHide();
    for (const end of this.endings) end();
  }

  /** Answers false when there is nothing to show. */
  protected async open() {
    try {
      await (this.isAsked ? underBriefMask(() => this.store.open()) : this.store.open());
      return true;
    } catch (error) {
      this.onFailure(error);
      return false;
    }
  }

  /** The list shows what the device has. */
  protected onOpened() {}

  /** A failure is told only where nothing is shown. */
  protected async renew(store = this.store) {
    if (comesByItself(store)) return;
    const load = () => (store.entry.source.from === 'blob' ? downloadIfChanged(store) : store.load());
    await load().catch((error) => this.onFailure(error, store));
  }

  private onFailure(error: unknown, store = this.store) {
    const report = { what: `Loading ${this.card.component.Type}`, text: failureTextOf(store.entry) };
    if (this.isAsked && !store.isOpen) tellFailure(report, error);
    else logFailure(report.what, error);
  }

  protected refresh() {
    return pullRefresh(this.store);
  }

  /** A list that is on screen makes up for what it has missed. */
  protected catchUp() {
    if (!this.card.shown.peek() || !isOnline()) return;
    this.isBehind = this.isLoading.peek();
    if (this.isBehind) return;
    const isRead = this.store.isOpen;
    if (isRead && comesByItself(this.store)) return;
    this.isAsked = false;
    if (isRead) this.whileLoading(() => this.renew());
    else this.onShow();
  }

  private async whileLoading<Result>(load: () => Promise<Result>) {
    this.loads += 1;
    this.isLoading.value = true;
    try {
      return await load();
    } finally {
      this.loads -= 1;
      this.isLoading.value = this.loads > 0;
      this.isAsked ||= this.loads === 0;
      if (this.isBehind && !this.isLoading.peek()) {
        this.isBehind = false;
        this.catchUp();
      }
    }
  }
}

/** What the device keeps of the event's data is kept up to date. */
const comesByItself = <Item extends object>({ entry, isStored }: RecordStore<Item>) =>
  entry.source.from === 'blob' && isStored;
