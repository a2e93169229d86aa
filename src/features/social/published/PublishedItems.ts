import { type ComponentType, h } from 'preact';
import { isOnline } from '../../../core/app';
import { logFailure } from '../../../core/log';
import * as AppCommunicationsHelper from '../../../data/AppCommunicationsHelper';
import type { EpochMs } from '../../../data/records/record';
import { pullRefresh } from '../../../data/refresh/pullRefresh';
import { Collection } from '../../../data/stores/Collection';
import { RecordStore } from '../../../data/stores/RecordStore';
import type { StoreEntry } from '../../../data/stores/StoreEntry';
import type { Card } from '../../../navigation/cards/Card';
import { updateBadge } from '../../../navigation/MenuHelper';
import { checkAutoNavigationToItem } from '../../../navigation/NavigationHelper';
import { mask, unmask } from '../../../ui/screen';

export interface Published {
  Id: string;
  EventTimeZonePublish?: EpochMs | null;
}

/** Everything in which news and alerts differ. */
export interface PublishedKind<Item extends Published> {
  entry: StoreEntry<Item>;
  /** What the items for single attendees are called. */
  personal: 'News' | 'Alert';
  /** Where the device keeps how many items the attendee has seen; the badge counts the others. */
  countKey(componentId: string): string;
  page: ComponentType<{ item: Item }>;
}

/** An open card of news or alerts. */
export class PublishedItems<Item extends Published> {
  /** Everybody's items. The device keeps these, and never the attendee's own. */
  readonly store: RecordStore<Item>;
  readonly list: Collection<Item>;
  private isOpen = false;

  constructor(
    private readonly card: Card,
    private readonly kind: PublishedKind<Item>,
  ) {
    this.store = new RecordStore(kind.entry, card.component.Id);
    this.list = new Collection(kind.entry);
  }

  /** On every show, and when a tapped push asks for an item: first what the device has, then what the platform says. */
  async onShow() {
    const isFirst = !this.isOpen;
    if (isFirst) await this.open();
    await Promise.all([this.clearBadge(isFirst), isOnline() && this.refresh()]);
    checkAutoNavigationToItem((itemId) => this.autoNavigateToItem(itemId));
  }

  /** Also for pulling down the list. Answers whether it is up to date. */
  readonly refresh = async () => {
    const [isCurrent, own] = await Promise.all([
      pullRefresh(this.store),
      AppCommunicationsHelper.load<Item>([], this.kind.personal),
    ]);
    if (isCurrent || own.length > 0) this.list.replace([...this.store.records, ...own]);
    return isCurrent;
  };

  readonly onTap = (item: Item) => {
    this.card.stack.push(() => h(this.kind.page, { item }));
  };

  private async open() {
    this.isOpen = true;
    mask();
    // The refresh that follows tells the attendee when nothing can be had.
    await this.store.open().catch((error) => logFailure('Reading published items', error));
    unmask();
    this.list.replace(this.store.records);
  }

  /** The badge goes last: at a start it may still be being counted. */
  private async clearBadge(isFirst: boolean) {
    const { Id } = this.card.component;
    if (isFirst) {
      const seen = await AppCommunicationsHelper.load(this.store.records, this.kind.personal, { counting: true });
      localStorage.setItem(this.kind.countKey(Id), String(seen.length));
    }
    updateBadge(Id, '');
  }

  private autoNavigateToItem(itemId: string | undefined) {
    const item = this.list.records.find(({ Id }) => Id === itemId);
    if (item) this.onTap(item);
  }
}
