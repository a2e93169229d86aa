import { getMyContactId } from '../../core/attendee';
import { getEventId } from '../../core/event';
import { logFailure } from '../../core/log';
import { isOnline, whenBackOnline } from '../../core/offline/connection';
import { jsonOf } from '../../core/outsideData';
import { endsInTime } from '../../core/waiting/patience';
import { RestFailure } from '../rest';
import * as waiting from './waiting';

interface Settings<Entry> {
  name: waiting.OutboxName;
  /** For entries that name their attendee and event otherwise than by `ContactId` and `EventId`. */
  isOwn?(entry: Entry): boolean;
  /** Throws unless the platform has the entry. After a lost answer it is given the same entry again. */
  deliver(entry: Entry): Promise<void>;
  /** Entries may come while the window closes, when nothing can be waited for. */
  isFilledOnLeaving?: boolean;
}

/** Entries outlast a sign-out. Those of another attendee or event wait until that one is back on the device. */
const isMine = ({ ContactId, EventId }: { ContactId?: string; EventId?: string }) =>
  ContactId === getMyContactId() && EventId === getEventId();

/** How often the platform may refuse an entry until those behind it go first. */
const REFUSALS_IN_LINE = 2;
/** Between tries; the last holds from then on. */
const PAUSES_MS = [5000, 30_000];

/**
 * What has to reach the platform, whatever becomes of the network or of the app. An entry lies on the device before
 * it is sent, and until the platform has it. Entries go in their order, one at a time, in one window at a time.
 */
export class Outbox<Entry extends object> {
  private nextTry: ReturnType<typeof setTimeout> | undefined;
  private failedRuns = 0;
  private readonly refusals = new Map<string, number>();

  constructor(private readonly settings: Settings<Entry>) {}

  /** Sends what waits: now, and whenever the app is online again. Returns the function that ends it. */
  start() {
    this.sendWaiting();
    const stop = whenBackOnline(() => this.sendWaiting());
    return () => {
      stop();
      clearTimeout(this.nextTry);
    };
  }

  /**
   * Throws when the device can't keep the entry: nothing may be promised then. `kept` is called as soon as it does,
   * before the entry is sent: what the entry was made of can go.
   */
  async send(entry: Entry, kept?: () => void): Promise<'sent' | 'waiting'> {
    const add = this.settings.isFilledOnLeaving ? waiting.addAtOnce : waiting.add;
    const key = await add(this.settings.name, JSON.stringify(entry));
    kept?.();
    // After that the entry counts as waiting, and is still being sent.
    await endsInTime(this.sendWaiting());
    try {
      if ((await waiting.read(key)) === undefined) return 'sent';
    } catch (error) {
      logFailure(`Looking into ${this.settings.name}`, error);
    }
    return 'waiting';
  }

  /** The attendee's own entries that the platform doesn't have yet. */
  async entries() {
    const texts = await Promise.all((await waiting.keysOf(this.settings.name)).map(waiting.read));
    return texts.flatMap((json) => jsonOf<Entry>(json) ?? []).filter(this.isOwn);
  }

  /** Tries now, without waiting for the next turn. */
  async sendWaiting() {
    if (!isOnline()) return;
    const isComplete = await navigator.locks.request(this.settings.name, () => this.deliverAll());
    clearTimeout(this.nextTry);
    this.failedRuns = isComplete ? 0 : this.failedRuns + 1;
    if (isComplete) return;
    this.nextTry = setTimeout(() => this.sendWaiting(), PAUSES_MS[this.failedRuns - 1] ?? PAUSES_MS.at(-1));
  }

  private isOwn = (entry: Entry) => (this.settings.isOwn ?? isMine)(entry);

  private async deliverAll() {
    let isComplete = true;
    for (const key of await waiting.keysOf(this.settings.name)) {
      try {
        await this.deliverOne(key);
      } catch (failure) {
        logFailure(`Sending from ${this.settings.name}`, failure);
        if (this.holdsTheLine(key, failure)) return false;
        isComplete = false;
      }
    }
    return isComplete;
  }

  /** While the trouble may be the network's or the platform's, all wait in their order. A broken entry waits alone. */
  private holdsTheLine(key: string, failure: unknown) {
    if (!(failure instanceof RestFailure)) return false;
    if (failure.status === null) return true;
    const refusals = (this.refusals.get(key) ?? 0) + 1;
    this.refusals.set(key, refusals);
    return refusals <= REFUSALS_IN_LINE;
  }

  private async deliverOne(key: string) {
    const entry = jsonOf<Entry>(await waiting.read(key));
    if (entry && !this.isOwn(entry)) return;
    if (entry) await this.settings.deliver(entry);
    else logFailure(`Sending from ${this.settings.name}`, 'A damaged entry is dropped');
    await waiting.remove(key);
  }
}
