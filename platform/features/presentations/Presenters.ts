/*
 * Plays the exhibitors' side of presentations: hosts come and go, attendees are admitted, and
 * changes are announced over the hub. Presentations and participants live in two tables; paces,
 * expected arrivals and requests for entry are kept in memory beside them. An attendee's request
 * is only noted when it arrives. The worker's round later brings in hosts who are due and then
 * admits those who have waited long enough, provided that a host is present. The desk's buttons
 * call the same methods directly.
 */
import { textOf } from '../../../src/core/outsideData';
import { where } from '../../../src/data/cloud/values';
import { guestOf } from '../../event/people/guest';
import type { RunningEvent } from '../../RunningEvent';
import type { TableRow } from '../../storage/EventStorage';
import { Refusal } from '../../webServer';
import type { Chats } from '../chat/Chats';
import type { Rooms } from '../rooms/Rooms';
import { hasWaited, type Pace } from '../rooms/ushers';
import { crowdOf, hostOf, lastPing, presentIn, utcMinute } from './demoPresentations';

export const TABLES = { presentations: 'vmep', participants: 'vepp' };

type Row = TableRow['row'];

const MINUTE = 60_000;
/**
 * The one place where the room's name is made. Tokens, the desk's camera link and the closing of
 * the room have to agree on it.
 */
export const roomNameOf = (presentationId: string) => `presentation_${presentationId}`;
/**
 * Has to give the same text as the key written in `ask`: the presentation, a space, the contact.
 * The worker cuts it at the first space.
 */
const keyOf = ({ PartitionKey, RowKey }: Row) => `${PartitionKey} ${RowKey}`;

/**
 * Takes both an online status and a ping from the last minute. Played people have a ping dated a
 * week ahead and so pass without repeating it.
 */
const isPresent = ({ Status, LastPing }: Row) =>
  Status === 'online' && Date.parse(textOf(LastPing)) > Date.now() - MINUTE;

/** What is kept beside the tables. */
interface Kept extends Record<string, unknown> {
  /** How soon people get into the room, by presentation. */
  paces: Map<string, Pace>;
  /** The hosts who are on their way, and when they come. */
  comings: Map<string, number>;
  /** When each attendee has asked to be let in. */
  asked: Map<string, number>;
}

/** The exhibitors' side of live presentations, and the worker who lets attendees in. */
export class Presenters {
  private readonly kept: Kept;

  constructor(
    private readonly event: RunningEvent,
    private readonly rooms: Rooms,
    private readonly chats: Chats,
  ) {
    this.kept = event.memory.keep<Kept>('presentations', { paces: new Map(), comings: new Map(), asked: new Map() });
  }

  /** In the order in which they begin. */
  async all() {
    const rows = await this.event.storage.rows(TABLES.presentations);
    // Comparing the texts puts them in order of time as long as all are written in the same form,
    // as `utcMinute` does.
    return rows.sort((a, b) => textOf(a.StartDateTime).localeCompare(textOf(b.StartDateTime)));
  }

  async find(presentationId: string) {
    // Callers know just the presentation's id, not the exhibition that is its partition, so the
    // search is by row key alone.
    const [row] = await this.event.storage.rows(TABLES.presentations, where`RowKey eq ${presentationId}`);
    if (!row) throw new Refusal(404, 'This presentation does not exist any more.');
    return row;
  }

  /** Those who are there, whether or not they have been let in. */
  async participants(presentationId: string) {
    return (await this.rowsOf(presentationId)).filter(isPresent);
  }

  /**
   * The partition of a presentation is its exhibition, and that leads to the first person of the
   * stand.
   */
  hostOf({ PartitionKey }: Row) {
    return guestOf(this.event.content, hostOf(PartitionKey));
  }

  paceOf(presentationId: string) {
    return this.kept.paces.get(presentationId) ?? 'prompt';
  }

  setPace(presentationId: string, pace: Pace) {
    this.kept.paces.set(presentationId, pace);
  }

  isComing(presentationId: string) {
    return this.kept.comings.has(presentationId);
  }

  /**
   * Notes the moment and nothing more. The host arrives with the first round of the worker after
   * it, and a second call replaces the moment.
   */
  comeIn(presentationId: string, delay: number) {
    this.kept.comings.set(presentationId, Date.now() + delay);
  }

  async come(presentationId: string) {
    const presentation = await this.find(presentationId);
    const host = presentIn(presentationId, this.hostOf(presentation).ContactId);
    // A whole row, online and with a ping far ahead, so a host who had ended or fallen silent is
    // present again.
    await this.write({ ...host, IsHost: true, IsPresenter: true });
    this.tellAll('exhibitionPresentationHostJoined');
  }

  /** With the room: whoever is in it goes back to the list. */
  async end(presentationId: string) {
    // Otherwise a host who is still on the way would turn up after the end.
    this.kept.comings.delete(presentationId);
    // Before the room is closed, so that a round of the worker that reads the rows from here on
    // finds no host and admits nobody.
    await this.changeHost(presentationId, { Status: 'offline' });
    this.rooms.switchboard.end(roomNameOf(presentationId));
  }

  /** Says nothing more, as when a laptop closes. After a minute nobody counts on them. */
  disappear(presentationId: string) {
    // The status stays online; what changes is the ping, which replaces the one dated a week
    // ahead.
    return this.changeHost(presentationId, lastPing(Date.now()));
  }

  /** With made-up visitors, who need no room. */
  async seat(presentationId: string, count: number) {
    const crowd = crowdOf(this.event.content).map(({ ContactId }) => presentIn(presentationId, ContactId));
    // Writes the whole crowd each time, so a smaller number also empties seats: with 5, positions
    // 0 to 4 are online and the rest offline.
    await Promise.all(crowd.map((row, position) => this.write(position < count ? row : { ...row, Status: 'offline' })));
    this.tellAll('exhibitionPresentationParticipantUpdated', { RowKey: presentationId });
  }

  /** From the queue. */
  ask({ presentationId, contactId }: Record<string, unknown>, sender: string | null) {
    // People can ask only for themselves. Asking again replaces the earlier moment, from which the
    // waiting is measured.
    if (contactId === sender) this.kept.asked.set(`${textOf(presentationId)} ${sender}`, Date.now());
  }

  /** Whatever the pace is. */
  async admit(row: Row) {
    const RoomToken = this.rooms.personalToken(roomNameOf(row.PartitionKey), row.RowKey);
    await this.event.storage.mergeUnlessChanged({ prefix: TABLES.participants, row }, { RoomToken });
  }

  /** Whoever has the key to a room without a host takes the presentation for ended. */
  async admitByHand(presentationId: string, contactId: string) {
    // Only those present are searched, so somebody whose ping has run out is refused as having
    // left.
    const people = await this.participants(presentationId);
    const row = people.find(({ RowKey }) => RowKey === contactId);
    if (!row) throw new Refusal(409, 'This attendee has left.');
    if (!people.some(({ IsHost }) => IsHost)) throw new Refusal(409, 'The host has to come first.');
    await this.admit(row);
  }

  remove(presentationId: string, contactId: string) {
    // The row stays, but its status no longer counts as present, and the next round strikes out a
    // request that is still open.
    return this.merge({ PartitionKey: presentationId, RowKey: contactId, Status: 'removed' });
  }

  async lowerHands(presentationId: string, Contacts: string[]) {
    const rows = Contacts.map((RowKey) => ({ PartitionKey: presentationId, RowKey, IsHandRaised: false }));
    await Promise.all(rows.map((row) => this.merge(row)));
    // Sent after the rows are written, so whoever reads them on this message finds the hands down.
    this.event.hub.send(presentationId, 'lowerHandForPresentation', { Contacts });
  }

  mute(presentationId: string, ContactId: string) {
    this.event.hub.send(presentationId, 'muteContactUpdate', { ContactId });
  }

  /** With `beginsIn` it is moved as a whole, to so many minutes from now. */
  async change(presentationId: string, changes: object, beginsIn?: number) {
    const { PartitionKey, RowKey, Duration } = await this.find(presentationId);
    const start = Date.now() + Number(beginsIn) * MINUTE;
    // Zero counts as a time, since only undefined leaves the times alone. At 12:00, 10 minutes and
    // a Duration of 30 give 12:10 to 12:40. Spreading false below adds no columns.
    const times = beginsIn !== undefined && {
      StartDateTime: utcMinute(start),
      EndDateTime: utcMinute(start + Number(Duration) * MINUTE),
    };
    const row = { PartitionKey, RowKey, ...changes, ...times };
    await this.event.storage.mergeRow({ prefix: TABLES.presentations, row });
    // Read again because the message carries the whole presentation, not just the changes, and
    // names its two times differently from the table.
    const { StartDateTime, EndDateTime, ...changed } = await this.find(presentationId);
    this.tellAll('exhibitionPresentationUpdated', {
      ...changed,
      StartDateTimeUtc: StartDateTime,
      EndDateTimeUtc: EndDateTime,
    });
  }

  async withdraw(presentationId: string) {
    // Comes first, so a presentation that is gone is refused before anything is ended, and the row
    // is at hand for deleting.
    const row = await this.find(presentationId);
    await this.end(presentationId);
    await this.event.storage.deleteRow({ prefix: TABLES.presentations, row });
    this.tellAll('exhibitionPresentationDeleted');
  }

  async say(presentationId: string, text: string) {
    const from = this.hostOf(await this.find(presentationId)).DisplayName;
    await this.chats.write(`ExhibitorAttendeePresentationChat${presentationId}`, { text, from });
  }

  /** The worker's round. */
  async work() {
    for (const [presentationId, moment] of this.kept.comings) {
      if (moment > Date.now()) continue;
      // Struck out before the host comes: if the presentation has been deleted, `come` throws, and
      // the entry would otherwise fail again in every round.
      this.kept.comings.delete(presentationId);
      await this.come(presentationId);
    }
    // One entry for each presentation, however many people ask, so its participants are read once
    // a round.
    const ids = new Set([...this.kept.asked.keys()].map((key) => key.split(' ', 1)[0] ?? ''));
    for (const presentationId of ids) await this.letIn(presentationId);
  }

  /** Those who have asked, while the host is there. */
  private async letIn(presentationId: string) {
    const { asked } = this.kept;
    // All rows, not just those present, because requests of people who have gone offline have to
    // be struck out too.
    const rows = await this.rowsOf(presentationId);
    const isHostThere = rows.some((row) => row.IsHost === true && isPresent(row));
    for (const row of rows) {
      const since = asked.get(keyOf(row));
      if (since === undefined) continue;
      // Somebody admitted below is struck out in a later round, when the token is seen in the row.
      // Until then the request stays, so an admission that did not take hold is tried again.
      if (row.RoomToken || row.Status !== 'online') asked.delete(keyOf(row));
      else if (isHostThere && hasWaited(since, this.paceOf(presentationId))) await this.admit(row);
    }
  }

  private rowsOf(presentationId: string) {
    return this.event.storage.rows(TABLES.participants, where`PartitionKey eq ${presentationId}`);
  }

  private async changeHost(presentationId: string, changes: object) {
    const host = (await this.participants(presentationId)).find(({ IsHost }) => IsHost);
    // Without a host present there is nothing to change, so ending twice does no harm to the rows.
    if (host) await this.merge({ PartitionKey: presentationId, RowKey: host.RowKey, ...changes });
  }

  private write = (row: Row) => this.event.storage.putRow({ prefix: TABLES.participants, row });
  private merge = (row: Row) => this.event.storage.mergeRow({ prefix: TABLES.participants, row });

  private tellAll(event: string, fields = {}) {
    // The event's id is part of the address, so each kind of message has its own for each event.
    const { EventId } = this.event.content.configuration.MobileAppPreferences;
    this.event.hub.send(`${event}_${EventId}`, event, fields);
  }
}
