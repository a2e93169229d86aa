import { batch, computed, signal } from '@preact/signals';
import { getMyContactId } from '../../core/attendee';
import { getEventId } from '../../core/event';
import { logFailure } from '../../core/log';
import { isOnline, whenBackOnline } from '../../core/offline/connection';
import { guid } from '../../core/random';
import { getServerInstant } from '../../core/time/TimeProvider';
import { endsInTime } from '../../core/waiting/patience';
import { Turns } from '../../core/waiting/Turns';
import { tellFailure } from '../../core/waiting/underMask';
import { getHeldComponentData, storeComponentData } from '../../data/ComponentDataHelper';
import { isAnswer } from '../../data/cloud/untilAnswered';
import { Outbox } from '../../data/outbox/Outbox';
import type { OutboxName } from '../../data/outbox/waiting';
import { type Change, type Note, type NoteTable, readNotes, withChanges, writeChange } from './notebook/changes';

export type { Note };

interface Settings {
  outbox: OutboxName;
  /** The name under which the device keeps what it last read. */
  data: string;
  /** Throws when the platform has given no access. */
  table(): NoteTable;
  /** Whether a row says when it was saved. */
  isDated: boolean;
}

type Written = Omit<Change, 'Id' | 'Date'>;
type Author = Pick<Change, 'EventId' | 'PartitionKey'>;

export const currentAuthor = (): Author => ({ EventId: getEventId(), PartitionKey: getMyContactId() });

/** How long somebody waits for the table to take what waits. */
const SENDING_MS = 10_000;

/**
 * The attendee's notes of one kind. A change lies on the device before it is sent, shows at once, and reaches the
 * table whenever the network allows: one at a time, only the newest of each note.
 */
export class Notebook {
  /** As the table last had them; null while they are unknown. */
  private readonly stored = signal<readonly Note[] | null>(null);
  private readonly waiting = signal<readonly Change[]>([]);
  /** Changes that a newer one has spoken for, and those whose refusal was told. */
  private readonly settled = new Set<string>();
  private readonly told = new Set<string>();
  private readonly outbox: Outbox<Change>;
  private starting: Promise<void> | undefined;
  private loading: Promise<void> | undefined;
  private readonly turns = new Turns();
  private readonly endings: (() => void)[] = [];

  /** By their keys. */
  readonly notes = computed(() => withChanges(this.stored.value ?? [], this.waiting.value));
  /** How many say something: an emptied note keeps its row. */
  readonly total = computed(() => [...this.notes.value.values()].filter(({ Notes }) => Notes).length);
  /** Once this is true, a note that is not among `notes` is surely absent. */
  readonly isRead = computed(() => this.stored.value !== null);

  constructor(private readonly settings: Settings) {
    this.outbox = new Outbox({
      name: settings.outbox,
      isOwn: ({ EventId, PartitionKey }) => EventId === getEventId() && PartitionKey === getMyContactId(),
      deliver: (change) => this.deliver(change),
      isFilledOnLeaving: true,
    });
  }

  /** Takes up what the device holds, and from then on sends what waits. */
  start() {
    this.starting ??= this.takeUp();
    return this.starting;
  }

  /** Reads all notes anew. Without an answer they stay as they were. */
  load() {
    this.loading ??= this.read().finally(() => {
      this.loading = undefined;
    });
    return this.loading;
  }

  /** Before notes are shown: ends when they are the table's, or the device's copy has to do. Throws if there is neither. */
  async open() {
    await this.start();
    if (!this.isRead.peek()) return isOnline() ? this.load() : Promise.reject(new Error('No connection'));
    await endsInTime(this.renew());
  }

  /** For when nobody has asked: a failure is only logged. */
  async renew() {
    if (isOnline()) await this.load().catch((error) => logFailure(`Reading ${this.settings.data}`, error));
  }

  textOf(RowKey: string) {
    return this.notes.value.get(RowKey)?.Notes ?? '';
  }

  /** Whether the table still lacks a change of this note, or of any. */
  isWaiting(RowKey?: string) {
    return this.waiting.value.some((change) => RowKey === undefined || change.RowKey === RowKey);
  }

  /** Answers false when neither device nor table has the new text. */
  save(written: Written & { Notes: string }) {
    return this.change(written);
  }

  remove(RowKey: string) {
    return this.change({ ...currentAuthor(), RowKey, Notes: null, Before: '' });
  }

  /** Tries at once what waits. Answers whether the table has everything now. */
  async sendWaiting() {
    await this.start();
    await endsInTime(this.outbox.sendWaiting(), SENDING_MS);
    await this.followOutbox();
    return !this.isWaiting();
  }

  dispose() {
    for (const end of this.endings) end();
  }

  private get storageId() {
    return `${this.settings.data}-${getMyContactId()}`;
  }

  private async takeUp() {
    const [held] = await Promise.all([getHeldComponentData<Note[]>(this.storageId), this.followOutbox()]);
    this.stored.value = held;
    this.endings.push(
      this.outbox.start(),
      whenBackOnline(() => this.renew()),
    );
  }

  private async read(): Promise<void> {
    await this.start();
    const isInTurn = this.turns.begin();
    const notes = await readNotes(this.settings.table(), getMyContactId(), this.settings.isDated);
    // The answer may be older than what was written meanwhile.
    if (!isInTurn()) return this.read();
    this.keep(notes);
    await this.followOutbox();
  }

  private keep(notes: readonly Note[]) {
    this.stored.value = notes;
    storeComponentData(this.storageId, JSON.stringify(notes), { isShown: true }).catch((error) =>
      logFailure(`Storing ${this.settings.data}`, error),
    );
  }

  /** Other windows add to the outbox too, and send from it. */
  private async followOutbox() {
    const before = this.waiting.peek();
    const held = await this.outbox.entries().catch((error) => {
      logFailure('Reading the notes that wait', error);
      return before;
    });
    const added = this.waiting.peek().filter((change) => !before.includes(change));
    const byId = new Map([...held, ...added].map((change) => [change.Id, change]));
    this.waiting.value = [...byId.values()].filter(({ Id }) => !this.settled.has(Id));
  }

  private async change(what: Written) {
    const now = new Date(getServerInstant()).toISOString();
    const change = { Id: guid(), Date: now, ...what };
    this.waiting.value = [...this.waiting.peek(), change];
    try {
      const outcome = await this.outbox.send(change);
      const wentByAnotherWindow = outcome === 'sent' && !this.settled.has(change.Id);
      if (wentByAnotherWindow) await this.renew();
      return true;
    } catch (error) {
      logFailure('Keeping a note on the device', error);
      return this.writeUnkept(change);
    }
  }

  /** Where the device takes no more, only the table can keep a change. */
  private async writeUnkept(change: Change) {
    try {
      await this.write(change, this.waiting.peek());
      return true;
    } catch (failure) {
      this.waiting.value = this.waiting.peek().filter((other) => other !== change);
      this.tell(change, failure);
      return false;
    }
  }

  private async deliver(change: Change) {
    if (this.settled.has(change.Id)) return;
    const held = await this.outbox.entries();
    const newest = held.findLast(({ RowKey }) => RowKey === change.RowKey) ?? change;
    await this.write(newest, held).catch((failure) => {
      // Other trouble passes by itself, and the editor says that the note waits.
      if (isAnswer(failure)) this.tell(newest, failure);
      throw failure;
    });
  }

  /** The newest change speaks for all others of its note. */
  private async write(newest: Change, others: readonly Change[]) {
    const earlier = others.filter(({ RowKey }) => RowKey === newest.RowKey);
    const written = await writeChange(this.settings.table(), newest, earlier, this.settings.isDated);
    this.turns.outdate();
    for (const { Id } of [...earlier, newest]) this.settled.add(Id);
    batch(() => {
      const stored = this.stored.peek();
      if (stored) this.keep([...withChanges(stored, [written]).values()]);
      else this.renew();
      this.waiting.value = this.waiting.peek().filter(({ Id }) => !this.settled.has(Id));
    });
  }

  private tell({ Id, Notes }: Change, failure: unknown) {
    if (this.told.has(Id)) return;
    this.told.add(Id);
    const text = Notes === null ? 'Unable to delete note' : 'Unable to update notes';
    tellFailure({ what: 'Saving a note', text }, failure);
  }
}
