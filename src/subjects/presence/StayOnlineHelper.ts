import { computed, effect, signal, untracked } from '@preact/signals';
import { getUserDetails } from '../../core/attendee';
import { getMobileAppPreferences } from '../../core/event';
import { logFailure } from '../../core/log';
import { isOnline } from '../../core/offline/connection';
import { getServerInstant } from '../../core/time/TimeProvider';
import { Turns } from '../../core/waiting/Turns';
import { CloudTable, type TableAccess } from '../../data/cloud/CloudTable';
import { where } from '../../data/cloud/values';

/** Who has the app open right now. Everybody writes a row once a minute, and all lists share one answer. */

declare module '../../core/records' {
  interface UserDetails {
    StayOnlineConfiguration?: (TableAccess & { WriteSasToken: string }) | null;
  }
}

/** The platform's other clients write the last two. */
type StayOnlineEntity = Record<'SeenOnline' | 'SeenOnlineInAttendeeApp' | 'SeenAsPresenter' | 'SeenAsExhibitor', Date>;

const PING_MS = 60_000;
const ANSWER_HOLDS_MS = 60_000;

const online = computed(isOnline);

/** In the place of an answer. */
const NO_ANSWER: ReadonlySet<string> = new Set();

/** One kind of being online, with the last answer about it. */
class OnlineIds {
  readonly ids = signal(NO_ANSWER);
  private readonly turns = new Turns();
  private askedAt = Number.NEGATIVE_INFINITY;
  private followers = 0;
  private stop: (() => void) | undefined;

  constructor(
    private readonly column: keyof StayOnlineEntity,
    private readonly windowMs: number,
  ) {}

  follow() {
    this.followers += 1;
    this.stop ??= effect(() => (online.value ? untracked(() => this.keepAsking()) : this.forget()));
    return () => {
      this.followers -= 1;
      if (this.followers > 0) return;
      this.stop?.();
      this.stop = undefined;
    };
  }

  private keepAsking() {
    let timer: ReturnType<typeof setTimeout>;
    const askWhenDue = () => {
      if (this.msUntilDue() === 0) this.ask();
      timer = setTimeout(askWhenDue, this.msUntilDue());
    };
    askWhenDue();
    return () => clearTimeout(timer);
  }

  /** A clock that was set back makes the answer no younger. */
  private msUntilDue() {
    const age = Date.now() - this.askedAt;
    return age < 0 ? 0 : Math.max(0, ANSWER_HOLDS_MS - age);
  }

  /** Without a network nobody is known to be there. */
  private forget() {
    this.turns.outdate();
    this.askedAt = Number.NEGATIVE_INFINITY;
    this.ids.value = NO_ANSWER;
  }

  private async ask() {
    const isInTurn = this.turns.begin();
    this.askedAt = Date.now();
    const ids = await this.getOnlineContacts();
    if (isInTurn()) this.ids.value = ids;
  }

  /** What was read before a failure counts as the answer. Where that is nobody, nothing is known. */
  private async getOnlineContacts() {
    const access = getAccess();
    if (!access) return NO_ANSWER;
    const ids = new Set<string>();
    const since = new Date(Math.floor((getServerInstant() - this.windowMs) / 1000) * 1000);
    const condition = `${where`PartitionKey eq ${access.portalId}`} and ${this.column} ${where`gt ${since}`}`;
    try {
      for await (const rows of new CloudTable(access).pages({ condition, columns: [] })) {
        for (const { RowKey } of rows) if (RowKey) ids.add(RowKey);
      }
    } catch (error) {
      logFailure('Asking who is online', error);
      if (ids.size === 0) return NO_ANSWER;
    }
    return ids;
  }
}

const KINDS = {
  contacts: new OnlineIds('SeenOnline', 120_000),
  presenters: new OnlineIds('SeenAsPresenter', 30_000),
  exhibitors: new OnlineIds('SeenAsExhibitor', 30_000),
};

export type PresenceKind = keyof typeof KINDS;

/** The last answer. Components that call this while drawing follow it. */
export const getOnlineIds = (kind: PresenceKind = 'contacts') => KINDS[kind].ids.value;

/** Whether those who aren't among them are known to be away. Components that call this while drawing follow it. */
export const isPresenceKnown = (kind: PresenceKind = 'contacts') => KINDS[kind].ids.value !== NO_ANSWER;

/** Keeps the answer at most a minute old, until the returned function is called. */
export const followOnlineStatus = (kind: PresenceKind = 'contacts') => KINDS[kind].follow();

let stopPinging: (() => void) | undefined;

/** Tells the others that the attendee is here: now, once a minute, and as soon as a lost network is back. */
export function initialize() {
  stopPinging?.();
  stopPinging = effect(() => {
    if (!online.value) return;
    untracked(pingStayOnlineTable);
    const timer = setInterval(pingStayOnlineTable, PING_MS);
    return () => clearInterval(timer);
  });
}

async function pingStayOnlineTable() {
  const access = getAccess();
  if (!access) return;
  const now = new Date(getServerInstant());
  const keys = { PartitionKey: access.portalId, RowKey: access.contactId };
  await new CloudTable<StayOnlineEntity>({ ...access, SasToken: access.WriteSasToken })
    .insertOrMerge({ ...keys, SeenOnline: now, SeenOnlineInAttendeeApp: now })
    .catch((error) => logFailure('Telling that the attendee is online', error));
}

/** Null where the event has no presence. */
function getAccess() {
  const attendee = getUserDetails();
  const { KelmoraPortalId, Id } = getMobileAppPreferences() ?? {};
  const portalId = KelmoraPortalId || Id;
  if (!attendee?.StayOnlineConfiguration || !portalId) return null;
  return { ...attendee.StayOnlineConfiguration, portalId, contactId: attendee.Id };
}
