import { effect, signal } from '@preact/signals';
import { type ComponentType, h } from 'preact';
import { logFailure } from '../../../core/log';
import { isOnline } from '../../../core/offline/connection';
import { recallCount, remember } from '../../../core/remember';
import { underBriefMask } from '../../../core/waiting/underMask';
import * as AppCommunicationsHelper from '../../../data/AppCommunicationsHelper';
import type { EpochMs } from '../../../data/records/record';
import { Collection } from '../../../data/stores/Collection';
import { downloadIfChanged } from '../../../data/stores/pullRefresh';
import type { StoreEntry } from '../../../data/stores/StoreEntry';
import type { Card } from '../../../navigation/cards/Card';
import { whenPushed } from '../../../navigation/phone/notifications';
import { ListModel } from '../../../subjects/lists/ListModel';

interface Published {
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

/** An open card of news or alerts. Its store has everybody's items: the device never keeps the attendee's own. */
export class PublishedModel<Item extends Published> extends ListModel<Item> {
  override readonly list: Collection<Item>;
  /** Null until they have been read. */
  private readonly own = signal<readonly Item[] | null>(null);

  constructor(
    card: Card,
    private readonly kind: PublishedKind<Item>,
  ) {
    super(card, kind.entry);
    this.list = new Collection(kind.entry);
    this.endings.push(
      effect(() => {
        const items = [...this.store.records, ...(this.own.value ?? [])];
        this.list.replace(items.filter(AppCommunicationsHelper.isPublished));
      }),
      effect(() => {
        if (card.shown.value && this.store.isOpen) this.noteSeen();
      }),
      whenPushed(card.component.Id, () => this.onPushed()),
    );
  }

  override onTap(item: Item) {
    this.card.stack.push(() => h(this.kind.page, { item: this.list.latest(item) }));
  }

  /** The refresh that follows tells the attendee when nothing can be had. */
  protected override async open() {
    await underBriefMask(() => this.store.open()).catch((error) => logFailure('Reading published items', error));
    return true;
  }

  protected override async renew() {
    await this.refresh();
  }

  protected override async refresh() {
    const [isCurrent, own] = await Promise.all([
      super.refresh(),
      AppCommunicationsHelper.load<Item>([], this.kind.personal),
    ]);
    if (isCurrent || own.length > 0) this.own.value = own;
    return isCurrent;
  }

  /** Everybody's items reach the device by themselves. Nobody has asked: the attendee's own stay if they can't be read. */
  protected override async catchUp() {
    if (!this.card.shown.peek() || !isOnline()) return;
    const own = await AppCommunicationsHelper.load<Item>([], this.kind.personal);
    if (own.length > 0) this.own.value = own;
  }

  private onPushed() {
    this.catchUp();
    downloadIfChanged(this.store).catch((error) => logFailure('Reading newer items', error));
  }

  protected override autoNavigateToItem(itemId: string) {
    const item = this.list.records.find(({ Id }) => Id === itemId);
    if (item) this.onTap(item);
  }

  /** For the badge, which counts the others. It may be counted anew as soon as the attendee leaves. */
  private noteSeen() {
    const key = this.kind.countKey(this.card.component.Id);
    // As long as the attendee's own are missing, they may have been seen all the same.
    const before = this.own.value ? 0 : recallCount(key);
    remember(key, String(Math.max(this.list.records.length, before)));
  }
}
