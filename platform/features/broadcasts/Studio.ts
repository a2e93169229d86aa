/*
 * Keeps what presenters control in each streamed session and carries out the organiser's buttons.
 * Switches such as onAir go through change(), which updates the map and the stored row, and are
 * then announced to the session's hub group. Beginning and ending move the agenda item itself
 * instead. Hands and viewers aren't held here: they are read from the presence table whenever they
 * are needed.
 */
import type { Account } from '../../EventContent';
import type { AgendaItem } from '../../event/programme/agenda';
import { LATE_SESSION } from '../../event/programme/studio';
import type { RunningEvent } from '../../RunningEvent';
import { Refusal } from '../../webServer';
import { moveAgendaItem } from '../programme/changeItem';
import { programmeOf } from '../programme/programmeOf';

export const STATE_TABLE = 'broadcasts';
export const PRESENCE_TABLE = 'bca';

const MINUTE = 60_000;
/** Devices report every minute. */
const SEEN_WITHIN = 2 * MINUTE;

/**
 * Announcements and isVisited() share this name, so a message goes to the same group whose members
 * count as visitors.
 */
export const groupOf = (sessionId: string) => `BroadcastAttendees_${sessionId}`;

interface BroadcastState {
  onAir: boolean;
  reactions: boolean;
}

export interface Viewer {
  sessionId: string;
  contactId: string;
  name: string;
  raisedHand: boolean;
}

/** The presenters' side of the streamed sessions. */
export class Studio {
  readonly scans: { sessionId: string; contactId: string; way: 'in' | 'out' }[];
  /**
   * Holds just the sessions that a button has changed, by Id; stateOf() falls back to the starting
   * state for the others.
   */
  private readonly changed: Map<string, BroadcastState>;
  /** How long the sessions that were ended early were meant to last. */
  private readonly plannedLengths = new Map<string, number>();

  constructor(private readonly event: RunningEvent) {
    // The map and the list are changed in place and not replaced, so the objects held by
    // event.memory stay the ones in use.
    const kept = event.memory.keep('studio', { changed: new Map<string, BroadcastState>(), scans: [] });
    this.changed = kept.changed;
    this.scans = kept.scans;
  }

  /**
   * Worked out anew at each access, so moved sessions show their new times and order. The filter
   * makes a new array, which keeps the sort from reordering the programme.
   */
  get sessions() {
    return programmeOf(this.event.content)
      .filter((item) => item.AgendaType === 'Session' && 'EnableLiveStreaming' in item && item.EnableLiveStreaming)
      .sort((a, b) => a.EventTimeZoneStartDate - b.EventTimeZoneStartDate);
  }

  stateOf(session: AgendaItem) {
    return this.changed.get(session.Id) ?? firstStateOf(session);
  }

  /** Somebody has its page open. */
  isVisited({ Id }: AgendaItem) {
    return this.event.hub.members(groupOf(Id)).length > 0;
  }

  firstRows() {
    return this.sessions.map((session) => rowOf(session, firstStateOf(session)));
  }

  async broadcast(sessionId: string, onAir: boolean) {
    // The row is written before the message goes out: a refused session or a failed write
    // announces nothing.
    await this.change(sessionId, { onAir });
    this.event.hub.send(groupOf(sessionId), 'broadcastStatusChangedAttendee', { Broadcasting: onAir });
  }

  async allowReactions(sessionId: string, reactions: boolean) {
    await this.change(sessionId, { reactions });
    const Data = JSON.stringify({ audienceReactionActive: reactions });
    this.event.hub.send(groupOf(sessionId), 'audienceReactionActiveChanged', { Data });
  }

  /** Everybody's, without a contact id. */
  async lowerHand(sessionId: string, ContactId = '') {
    const { storage, hub } = this.event;
    // The message goes out first, so apps react without waiting for the table, whose rows are then
    // rewritten one after another.
    hub.send(groupOf(sessionId), 'lowerHand', { ContactId });
    const rows = await storage.rows(PRESENCE_TABLE);
    const raised = rows.filter((row) => row.PartitionKey === sessionId && row.RaisedHand);
    for (const row of raised.filter(({ RowKey }) => !ContactId || RowKey === ContactId)) {
      await storage.putRow({ prefix: PRESENCE_TABLE, row: { ...row, RaisedHand: false } });
    }
  }

  /** Lets a session begin so many milliseconds from now, and last as long as was planned. */
  beginIn(sessionId: string, delay: number) {
    const session = this.find(sessionId);
    const start = Date.now() + delay;
    moveAgendaItem(this.event, session, start, start + this.lengthOf(session));
  }

  endNow(sessionId: string) {
    const session = this.find(sessionId);
    // Must come before the move, which shortens the session. lengthOf() prefers a length noted
    // earlier, so ending twice keeps the first one: a 45-minute talk ended after 10 minutes still
    // lasts 45 when it begins again.
    this.plannedLengths.set(sessionId, this.lengthOf(session));
    // A session that hasn't begun yet gets a start one minute ago, so its start stays before its
    // end.
    moveAgendaItem(this.event, session, Math.min(session.EventTimeZoneStartDate, Date.now() - MINUTE), Date.now());
  }

  scan(sessionId: string, { details }: Account, way: 'in' | 'out') {
    this.scans.push({ sessionId, contactId: details.Id, way });
  }

  /** Who is watching. */
  async audience(): Promise<Viewer[]> {
    const { storage } = this.event;
    // Without running storage there are no viewers, rather than an error. Further down, a row with
    // a missing or unreadable SeenInAppAt parses to NaN, fails the comparison and is left out.
    const rows = storage.running ? await storage.rows(PRESENCE_TABLE) : [];
    return rows
      .filter(({ SeenInAppAt }) => Date.parse(String(SeenInAppAt)) > Date.now() - SEEN_WITHIN)
      .map(({ PartitionKey: sessionId, RowKey: contactId, Name, RaisedHand }) => ({
        sessionId,
        contactId,
        name: String(Name),
        raisedHand: RaisedHand === true,
      }));
  }

  /** A button of the organiser's page. */
  carryOut(form: URLSearchParams) {
    const id = form.get('item') ?? '';
    // The first field found decides. The checks use has() because an empty value can carry
    // meaning: an empty lowerHand stands for all hands.
    if (form.has('onAir')) return this.broadcast(id, form.get('onAir') === 'true');
    if (form.has('reactions')) return this.allowReactions(id, form.get('reactions') === 'true');
    if (form.has('lowerHand')) return this.lowerHand(id, form.get('lowerHand') ?? '');
    if (form.has('beginIn')) return this.beginIn(id, Number(form.get('beginIn')) * 1000);
    if (form.has('endNow')) return this.endNow(id);
    throw new Refusal(400, 'The studio has no such button.');
  }

  private async change(sessionId: string, change: Partial<BroadcastState>) {
    // Looked up first, so that an unknown session is refused with 404 before anything is changed.
    const session = this.find(sessionId);
    const state = { ...this.stateOf(session), ...change };
    this.changed.set(sessionId, state);
    await this.event.storage.putRow(rowOf(session, state));
  }

  private lengthOf({ Id, EventTimeZoneStartDate: start, EventTimeZoneEndDate: end }: AgendaItem) {
    return this.plannedLengths.get(Id) ?? end - start;
  }

  private find(sessionId: string) {
    const session = this.sessions.find(({ Id }) => Id === sessionId);
    if (!session) throw new Refusal(404, 'This session is not streamed.');
    return session;
  }
}

/** The demo's presenters are ready before their time, all but one. */
const firstStateOf = (session: AgendaItem): BroadcastState => ({
  onAir: session.Name !== LATE_SESSION,
  reactions: 'LiveStreamApiMode' in session && session.LiveStreamApiMode === 'Webcast',
});

/**
 * The row is keyed by AgendaItemId in both places, while the map of changes goes by Id.
 */
const rowOf = ({ AgendaItemId: id }: AgendaItem, { onAir, reactions }: BroadcastState) => ({
  prefix: STATE_TABLE,
  row: { PartitionKey: id, RowKey: id, Status: onAir ? 'started' : 'stopped', AudienceReactionActive: reactions },
});
