import { effect, signal, untracked } from '@preact/signals';
import { getQueryString, isNative } from '../../core/app';
import { getUserDetails } from '../../core/attendee';
import { getComponent } from '../../core/event';
import { logFailure } from '../../core/log';
import { isOnline } from '../../core/offline/connection';
import { Turns } from '../../core/waiting/Turns';
import { getComponentBlob } from '../blobs';
import { getHeldComponentData, getRevision, storeComponentData } from '../ComponentDataHelper';
import { DecryptData } from '../decryption';
import { findKey } from '../download/chooseDownloads';
import { heldBlob } from '../download/heldBlobs';
import { endingRefusedSession } from '../endSession';
import { get, type Parameters } from '../rest';
import { Collection } from './Collection';
import { listIn, toJson } from './componentList';
import type { RestSource, StoreEntry } from './StoreEntry';

/**
 * The records of one list and the way to newer ones. A store holds those of one component: a card makes its own, or
 * shares one that lasts for the whole run (`storeOfEach`).
 */
export class RecordStore<Item extends object> extends Collection<Item> {
  /** When the list was last found to be up to date. */
  readonly refreshed = signal<Date | null>(null);
  /** The platform may know better than the store: its list couldn't be loaded, or has been changed since then. */
  readonly isOutdated = signal(false);
  /** That of the device's copy when the records came; null until there are any. */
  private readonly revision = signal<number | null>(null);
  private reading: Promise<void> | undefined;
  private openedBlob: string | null = null;
  private parameters: Parameters = {};
  private page = 0;
  private isComplete = false;
  /** An action that reads a list first fails by itself when the platform has ended the session: see `endingRefusedSession`. */
  isReadForAction = false;
  protected readonly turns = new Turns();
  /** The one made last. Whoever waits for it goes on after the list has taken the answer. */
  protected request: Promise<unknown> | undefined;

  constructor(
    readonly entry: StoreEntry<Item>,
    readonly componentId: string,
  ) {
    super(isOnline() ? entry : { ...entry, ...entry.offline });
  }

  /** Whether the device keeps the list. */
  get isStored() {
    const { source, data } = this.entry;
    return Boolean(data) && (isNative() || source.from !== 'blob' || !source.storedOnPhonesOnly);
  }

  /** False until the records have been read or loaded. */
  get isOpen() {
    return this.revision.value !== null;
  }

  /** An answer of the platform is on its way. */
  get isLoading() {
    return this.turns.isWaiting.value;
  }

  /** Shows what the device holds. A list that it lacks comes from the event's data, if that has it. */
  async open() {
    await this.readHeld();
    const storageId = getComponent(this.componentId)?.DataStorageId;
    if (!this.isOpen && storageId && this.entry.source.from === 'blob') await this.openBlob(storageId);
  }

  /** What has been read stays in memory: the device is asked again only when it has newer data. */
  async readHeld() {
    if (!this.isStored || this.revision.peek() === untracked(() => getRevision(this.storageId))) return;
    this.reading ??= getHeldComponentData(this.storageId)
      .then((held) => (held ? this.show(held) : undefined))
      .finally(() => {
        this.reading = undefined;
      });
    await this.reading;
  }

  /** Shows newer data as soon as the device has it. Returns the function that ends it. */
  followDevice() {
    const first = untracked(() => getRevision(this.storageId));
    return effect(() => {
      if (getRevision(this.storageId) === first) return;
      this.readHeld().catch((error) => logFailure(`Reading ${this.entry.data}`, error));
    });
  }

  async openBlob(storageId: string) {
    const key = findKey(getUserDetails(), this.componentId);
    this.show(JSON.parse(await endingRefusedSession(getComponentBlob(storageId, key))));
    this.openedBlob = storageId;
  }

  /** The storage id of the blob from which the records come. */
  async shownBlob() {
    return this.isStored ? heldBlob(this.storageId) : this.openedBlob;
  }

  /**
   * Asks the REST API or the table for the list anew. What the store holds stays until the new list is there. Answers
   * false when that came too late to be taken.
   */
  async load(parameters = this.parameters) {
    this.parameters = parameters;
    const loading = this.loadPages(1);
    const { request } = this;
    return loading.catch((error) => {
      // A later request may bring the list, or has done so.
      if (this.request === request) this.isOutdated.value = true;
      throw error;
    });
  }

  override nextPage() {
    super.nextPage();
    if (this.page === 0 || this.isComplete || this.turns.isWaiting.peek()) return;
    this.loadPages(this.page + 1).catch((error) => logFailure('Loading the next page', error));
  }

  /** A record that may stand on a page that hasn't come yet. Undefined when the platform's whole list lacks it. */
  async seek(key: string) {
    if (this.isOutdated.peek() && !this.turns.isWaiting.peek()) await this.load();
    for (;;) {
      while (this.turns.isWaiting.peek()) await this.request;
      const record = this.find(key);
      if (record || this.lacks(key)) return record;
      await this.loadPages(this.page + 1);
    }
  }

  /** Whether the platform's whole list is here and has no such record, or no longer. */
  lacks(key: string) {
    return !this.find(key) && this.page > 0 && this.isComplete;
  }

  /** Stores the list on the device. One that doesn't fit there is shown all the same. */
  async store() {
    if (!this.isStored || this.entry.member) return;
    await storeComponentData(this.storageId, toJson(this.records, this.entry.record), { isShown: true }).catch(
      (error) => logFailure(`Storing ${this.entry.data}`, error),
    );
  }

  protected get storageId() {
    return `${this.entry.data}-${this.componentId}`;
  }

  private show(data: unknown) {
    this.replace(listIn(data, this.entry));
    this.revision.value = getRevision(this.storageId);
  }

  private async loadPages(first: number) {
    const isInTurn = this.turns.beginAnew();
    const request = this.requestPages(first).finally(isInTurn); // a failure ends the waiting, too
    this.request = request;
    const { records, last, isComplete } = await request;
    if (!isInTurn()) return false;
    if (first === 1) {
      this.show(records);
      this.isOutdated.value = false;
    } else {
      this.add(records);
    }
    this.page = last;
    this.isComplete = isComplete;
    this.entry.loaded?.(this.records);
    await this.store();
    return true;
  }

  /** All pages of a list that the device keeps, and of another as many records as the attendee has scrolled through. */
  private async requestPages(first: number) {
    const { source } = this.entry;
    const pageSize = source.from === 'rest' ? source.pageSize : undefined;
    const before = first === 1 ? [] : this.records;
    const wanted = this.isStored ? Number.POSITIVE_INFINITY : this.records.length - before.length;
    const keys = new Set(before.map((record) => this.keyOf(record)));
    const records: Item[] = [];
    for (let page = first; ; page += 1) {
      const answer = await this.requestPage(source, page);
      // Some actions answer the whole list, whichever page they are asked for.
      const others = answer.filter((record) => !keys.has(this.keyOf(record)));
      for (const record of others) keys.add(this.keyOf(record));
      records.push(...others);
      const isComplete = !pageSize || answer.length < pageSize || others.length === 0;
      if (isComplete || records.length >= wanted) return { records, last: page, isComplete };
      // Who has no copy yet reads what has come.
      if (!this.isOpen) this.add(others);
    }
  }

  private async requestPage(source: StoreEntry<Item>['source'], page: number) {
    if (source.from === 'blob') throw new Error('No action loads this list');
    if (source.from === 'table') return source.read(this.componentId);
    const answer = await this.askPlatform(source, page);
    const list = source.mayBeSingle ? [answer ?? []].flat() : answer;
    return listIn<Item>(list, { record: this.entry.record });
  }

  private askPlatform({ action, timeout, pageSize: limit }: RestSource, page: number) {
    const paging = limit && { page, start: (page - 1) * limit, limit };
    const parameters = {
      SessionId: '',
      attendeeAppToken: getQueryString('attendeeAppToken'),
      componentId: this.componentId,
      ...paging,
      ...this.parameters,
    };
    const key = findKey(getUserDetails(), this.componentId);
    const decrypt = key ? (text: string) => DecryptData(text, key) : undefined;
    const answer = get(action, parameters, { timeout, decrypt, isRepeated: this.isStored });
    return this.isReadForAction ? answer : endingRefusedSession(answer);
  }
}
