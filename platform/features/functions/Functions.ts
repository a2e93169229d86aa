/*
 * Decides which room an attendee of a virtual function joins, and when that function begins,
 * changes conversation and ends. Requests add conversations to a map; the worker's round walks
 * that map and, for the conversations running now, reads the waiting rows, draws rooms and writes
 * a token into each row. The organiser's actions move the start and end of the agenda item, from
 * which the current round is computed anew at each use. The function id with the table or
 * conversation number ties requests, table rows and room names together.
 */
import { randomInt } from 'node:crypto';
import { textOf } from '../../../src/core/outsideData';
import { where } from '../../../src/data/cloud/values';
import type { AgendaItem } from '../../event/programme/agenda';
import type { RunningEvent } from '../../RunningEvent';
import { Refusal } from '../../webServer';
import { moveAgendaItem } from '../programme/changeItem';
import { programmeOf } from '../programme/programmeOf';
import type { Rooms } from '../rooms/Rooms';
import { roomsFor } from '../rooms/seating';
import { hasWaited, type Pace } from '../rooms/ushers';

export const TABLES = { participants: 'functionpeople', conversations: 'conversations' };

export type VirtualFunction = AgendaItem & {
  EnableLiveStreaming?: boolean;
  KelmoraDeliveryMode?: string;
  ConversationDuration?: number;
  AttendeesPerConversation?: number;
  /** Of a single group that sits at tables. */
  Tables?: string[];
};

/** A conversation that somebody has asked for. */
interface Conversation {
  functionId: string;
  /** The table, or else the conversation's number. */
  key: string;
  /** The number of the room that each attendee was given. */
  seats: Map<string, number>;
}

const MINUTE = 60_000;
/** For a function that was ended early and is begun again. */
const SHORTEST_RUN = 30 * MINUTE;
export const SINGLE_GROUP = 999;

const isSingleGroup = (item: VirtualFunction) => item.KelmoraDeliveryMode === 'SingleGroup';
/**
 * Zero stands for a function without rounds, which is why `roundOf` asks `rotates` before it
 * divides. With conversations of 5 minutes and a start 12 minutes ago, the round is floor(12 / 5)
 * = 2, the third conversation.
 */
const periodOf = (item: VirtualFunction) => (isSingleGroup(item) ? 0 : (item.ConversationDuration ?? 0) * MINUTE);
export const rotates = (item: VirtualFunction) => periodOf(item) > 0;

/** Counted from 0. */
export const roundOf = (item: VirtualFunction) =>
  rotates(item) ? Math.floor((Date.now() - item.EventTimeZoneStartDate) / periodOf(item)) : 0;

/** Seats the attendees of virtual functions. */
export class Functions {
  private readonly requested: Map<string, Conversation>;
  private readonly paces: Map<string, Pace>;

  constructor(
    private readonly event: RunningEvent,
    private readonly rooms: Rooms,
  ) {
    const kept = { requested: new Map<string, Conversation>(), paces: new Map<string, Pace>() };
    ({ requested: this.requested, paces: this.paces } = event.memory.keep('functions', kept));
  }

  get all() {
    const programme: VirtualFunction[] = programmeOf(this.event.content);
    return programme
      .filter((item) => item.AgendaType === 'Function' && item.EnableLiveStreaming)
      .sort((a, b) => a.EventTimeZoneStartDate - b.EventTimeZoneStartDate);
  }

  find(functionId: unknown) {
    const item = this.all.find(({ AgendaItemId }) => AgendaItemId === functionId);
    if (!item) throw new Refusal(404, 'No such function.');
    return item;
  }

  /** Tables are taken two by two, in the order of the accounts. */
  tableOf({ Tables = [] }: VirtualFunction, contactId: string) {
    // With three tables, accounts 0 and 1 get the first, 2 and 3 the second, and 6 and 7 the first
    // again, since 3 % 3 is 0. Without tables the index is NaN and the answer an empty string.
    const position = this.event.content.accounts.findIndex(({ details }) => details.Id === contactId);
    return Tables[Math.floor(position / 2) % Tables.length] ?? '';
  }

  paceOf(functionId: string) {
    return this.paces.get(functionId) ?? 'prompt';
  }

  setPace(functionId: string, pace: Pace) {
    this.paces.set(functionId, pace);
  }

  /** From the queue. From now on all are seated who come to this conversation. */
  request({ functionId: id, conversationNumber, table }: Record<string, unknown>) {
    const [functionId, key] = [textOf(id), textOf(table) || String(conversationNumber)];
    const partition = `${functionId}_${key}`;
    // A repeated request must not replace the entry, or the seats already given would be lost and
    // people could be drawn into another room.
    if (!this.requested.has(partition)) this.requested.set(partition, { functionId, key, seats: new Map() });
  }

  /** The rooms that somebody is in. */
  groupsOf(functionId: string) {
    return this.rooms.switchboard.rooms.filter(({ roomName }) => roomName.startsWith(`function_${functionId}_`));
  }

  /** From its first conversation, so many milliseconds from now. */
  async beginIn(functionId: string, delay: number) {
    const item = this.find(functionId);
    // The old requests and rows go first, so that the new run seats people afresh. The delay is
    // counted from the end of this clearing.
    await this.forget(functionId);
    this.moveStart(item, Date.now() + delay);
  }

  /** Moves the whole function, so that the conversation that is running ends then. */
  rotateIn(functionId: string, delay: number) {
    const item = this.find(functionId);
    // In round 2 of 5-minute conversations the start becomes 15 minutes before the chosen moment,
    // so round 3 begins then, to the nearest second. Until that moment the round stays 2.
    this.moveStart(item, Date.now() + delay - (roundOf(item) + 1) * periodOf(item));
  }

  endIn(functionId: string, delay: number) {
    const item = this.find(functionId);
    // A function that has not begun gets the present as its start, so that the start cannot fall
    // after the new end.
    moveAgendaItem(this.event, item, Math.min(item.EventTimeZoneStartDate, Date.now()), Date.now() + delay);
  }

  /** The worker's round. */
  async work() {
    for (const [partition, conversation] of this.requested) {
      const item = this.all.find(({ AgendaItemId }) => AgendaItemId === conversation.functionId);
      // Requests for a later round stay in the map until that round comes.
      if (item && isRunning(item, conversation)) await this.seatWaiting(item, partition, conversation.seats);
    }
  }

  private async seatWaiting(item: VirtualFunction, partition: string, seats: Conversation['seats']) {
    const { storage } = this.event;
    const prefix = TABLES.participants;
    const rows = await storage.rows(prefix, where`PartitionKey eq ${partition}`);
    const waiting = rows.filter(
      (row) => !row.Token && hasWaited(Date.parse(String(row.Timestamp)), this.paceOf(item.Id)),
    );
    // Whoever already has a seat but no token in the row keeps the room, and just the rest are
    // drawn. The seats are read and filled without an await in between.
    const newcomers = shuffled(waiting.map(({ RowKey }) => RowKey).filter((id) => !seats.has(id)));
    const size = (!isSingleGroup(item) && item.AttendeesPerConversation) || Number.POSITIVE_INFINITY;
    const numbers = roomsFor(newcomers.length, [...seats.values()], size);
    for (const [position, id] of newcomers.entries()) seats.set(id, numbers[position] ?? 1);
    for (const row of waiting) {
      const Token = this.rooms.tokenFor(
        `function_${partition}_${seats.get(row.RowKey)}`,
        this.rooms.entrantOf(row.RowKey),
      );
      await storage.mergeUnlessChanged({ prefix, row }, { Token });
    }
  }

  private moveStart(item: VirtualFunction, moment: number) {
    // A function cut to 4 minutes runs for 30 when it is begun again; one of 45 keeps its 45.
    const length = Math.max(item.EventTimeZoneEndDate - item.EventTimeZoneStartDate, SHORTEST_RUN);
    const start = Math.round(moment / 1000) * 1000;
    moveAgendaItem(this.event, item, start, start + length);
  }

  private async forget(functionId: string) {
    const { storage } = this.event;
    for (const partition of this.requested.keys())
      if (partition.startsWith(functionId)) this.requested.delete(partition);
    for (const prefix of Object.values(TABLES)) {
      const rows = (await storage.rows(prefix)).filter(({ PartitionKey }) => PartitionKey.startsWith(functionId));
      await Promise.all(rows.map((row) => storage.deleteRow({ prefix, row })));
    }
  }
}

function isRunning(item: VirtualFunction, { key }: Conversation) {
  // The end itself no longer counts. The key is text, so the round is turned into text to compare
  // it; a single group has no rounds and is on throughout.
  const isOn = item.EventTimeZoneStartDate <= Date.now() && Date.now() < item.EventTimeZoneEndDate;
  return isOn && (isSingleGroup(item) || key === String(roundOf(item)));
}

/**
 * Each item draws one lot before the sorting, so the comparisons stay consistent; a comparator
 * that drew at random would not shuffle evenly.
 */
const shuffled = <Item>(items: Item[]) =>
  items
    .map((item) => ({ item, lot: randomInt(2 ** 32) }))
    .sort((a, b) => a.lot - b.lot)
    .map(({ item }) => item);
