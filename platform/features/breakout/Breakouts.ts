/*
 * Runs the breakout rooms of sessions, with their settings in memory and their topics, people and
 * broadcasts in storage. A session's rooms count as open exactly while it has an entry in
 * `running`: `open` adds it, `close` removes it, and methods that change it fetch it through
 * `find`, which refuses when it is gone. Changes are stored before they are announced through the
 * hub. `work` is meant to be called again and again, and each round closes what is due or seats
 * those who wait. A participant is seated once their row has a RoomToken.
 */
import { textOf } from '../../../src/core/outsideData';
import { where } from '../../../src/data/cloud/values';
import type { RunningEvent } from '../../RunningEvent';
import type { TableRow } from '../../storage/EventStorage';
import { Refusal } from '../../webServer';
import { groupOf } from '../broadcasts/Studio';
import { programmeOf } from '../programme/programmeOf';
import type { Rooms } from '../rooms/Rooms';
import { roomsFor } from '../rooms/seating';
import { hasWaited, type Pace } from '../rooms/ushers';

/**
 * Rows in all three tables have the session's id as PartitionKey. The RowKey is a topic, an
 * attendee's contact id and the session's id again, in that order.
 */
export const TABLES = { rooms: 'breakouts', participants: 'breakoutpeople', broadcasts: 'roombroadcasts' };

/** The breakout rooms of one session while they are open. */
export interface Breakout {
  /**
   * Without duplicates and never empty: `open` puts "auto" here when no topic is given.
   */
  topics: string[];
  /** People in a room. */
  size: number;
  pace: Pace;
  isBroadcasting: boolean;
  /** The rooms whose microphones are locked. */
  locked: { topic: string; roomNumber: number }[];
  /**
   * Milliseconds since 1970 on a whole second, or null while no closing time is set.
   */
  closesAt: number | null;
}

export interface Participant {
  contactId: string;
  name: string;
  topic: string;
  /** 0 while they wait. */
  roomNumber: number;
  isMuted: boolean;
  isHandRaised: boolean;
}

export const lockedRoomsOf = ({ locked }: Breakout, topic: string) =>
  locked.filter((room) => room.topic === topic).map(({ roomNumber }) => roomNumber);

/**
 * `close` finds a session's rooms by the beginning of this name, so the two have to change
 * together.
 */
export const roomNameOf = (sessionId: string, topic: string, roomNumber: number) =>
  `breakout_${sessionId}_${topic}_${roomNumber}`;

/** A topic is a row's key. */
const NOT_IN_KEYS = /[/\\#?\p{Cc}]/u;

/** The host's side of breakout rooms, and the worker who seats people in them. */
export class Breakouts {
  private readonly running: Map<string, Breakout>;

  constructor(
    private readonly event: RunningEvent,
    private readonly rooms: Rooms,
  ) {
    this.running = event.memory.keep('breakouts', { running: new Map<string, Breakout>() }).running;
  }

  of(sessionId: string) {
    return this.running.get(sessionId);
  }

  /** Without topics the attendees have no choice to make. */
  async open(sessionId: string, topics: string[], { size = 6, pace = 'prompt' }: Partial<Breakout> = {}) {
    if (this.running.has(sessionId)) throw new Refusal(409, 'The rooms are open already.');
    if (topics.some((topic) => NOT_IN_KEYS.test(topic))) throw new Refusal(400, 'A topic cannot hold / \\ # or ?.');
    // Written as a negation so that NaN is refused too, which `size < 2` would let through.
    if (!(size >= 2)) throw new Refusal(400, 'A room is for two people at least.');
    // A topic given twice would be one row in storage, but would be seated twice in each round.
    const listed = topics.length > 0 ? [...new Set(topics)] : ['auto'];
    // Rows left from an earlier opening may still hold tokens, and their owners would count as
    // seated in the new rooms.
    await this.clear(TABLES.participants, sessionId);
    this.running.set(sessionId, { topics: listed, size, pace, isBroadcasting: false, locked: [], closesAt: null });
    // Stored before the announcement, so that whoever reacts to it finds the topics.
    await this.writeTopics(sessionId);
    this.event.hub.send(groupOf(sessionId), 'startBreakoutRooms');
  }

  setPace(sessionId: string, pace: Pace) {
    this.find(sessionId).pace = pace;
  }

  async closeIn(sessionId: string, delay: number) {
    // Rounded up to a full second: 15,000 ms after 10,200 gives 25,200, which becomes 26,000. This
    // only sets and announces the time, and the first round of `work` after it does the closing.
    const closesAt = Math.ceil((Date.now() + delay) / 1000) * 1000;
    this.find(sessionId).closesAt = closesAt;
    await this.writeTopics(sessionId);
    this.event.hub.send(groupOf(sessionId), 'stopBreakoutRooms', { EndDateTimeUtc: new Date(closesAt).toISOString() });
  }

  async close(sessionId: string, { SessionEnded = false } = {}) {
    // Removed before anything is awaited, so that other calls find the rooms closed while the rows
    // are being deleted. Nothing here needs an entry, so closing twice isn't refused.
    this.running.delete(sessionId);
    await this.clear(TABLES.rooms, sessionId);
    this.event.hub.send(groupOf(sessionId), 'stopBreakoutRooms', { SessionEnded });
    await this.clear(TABLES.broadcasts, sessionId);
    // Guests, and attendees who haven't heard it.
    const { switchboard } = this.rooms;
    // The underscore at the end matters: without it, closing session 12 would also end the rooms
    // of session 123.
    const stillOpen = switchboard.rooms.filter(({ roomName }) => roomName.startsWith(`breakout_${sessionId}_`));
    for (const { roomName } of stillOpen) switchboard.end(roomName);
  }

  async startBroadcast(sessionId: string, MuteAllAttendeesInBreakoutRooms: boolean) {
    // Comes first because `find` refuses when the rooms are closed, before a row is written or a
    // message sent.
    this.find(sessionId).isBroadcasting = true;
    const row = { PartitionKey: sessionId, RowKey: sessionId, MuteAllAttendeesInBreakoutRooms };
    await this.event.storage.putRow({ prefix: TABLES.broadcasts, row });
    this.event.hub.send(groupOf(sessionId), 'startBroadcastToBreakoutRooms', { MuteAllAttendeesInBreakoutRooms });
  }

  async stopBroadcast(sessionId: string) {
    this.find(sessionId).isBroadcasting = false;
    await this.clear(TABLES.broadcasts, sessionId);
    this.event.hub.send(groupOf(sessionId), 'stopBroadcastToBreakoutRooms');
  }

  /** Those who have chosen a topic. */
  async participants(sessionId: string): Promise<Participant[]> {
    return (await this.rowsOf(sessionId)).map((row) => ({
      ...this.rooms.entrantOf(row.RowKey),
      topic: textOf(row.Topic),
      roomNumber: roomNumberOf(row),
      isMuted: row.IsMuted === true,
      isHandRaised: row.IsHandRaised === true,
    }));
  }

  async assign(sessionId: string, contactId: string, roomNumber: number) {
    const row = (await this.rowsOf(sessionId)).find(({ RowKey }) => RowKey === contactId);
    // Closed rooms end up here as well, since `rowsOf` then returns nothing. A token means that
    // the attendee has been seated, by hand or by the worker.
    if (!row || row.RoomToken) throw new Refusal(409, 'This attendee is no longer waiting.');
    // The integer check also stops NaN and fractions, which a comparison alone would not.
    if (!Number.isInteger(roomNumber) || roomNumber < 1) throw new Refusal(400, 'Rooms are numbered from 1.');
    await this.seat(row, roomNumber);
  }

  async mute(sessionId: string, ContactId: string) {
    const row = { PartitionKey: sessionId, RowKey: ContactId, IsMuted: true };
    await this.event.storage.mergeRow({ prefix: TABLES.participants, row });
    // Addressed to the session's id itself, like the messages about locks and lowered hands, while
    // opening, closing and broadcasts go to `groupOf(sessionId)`.
    this.event.hub.send(sessionId, 'muteBreakoutRoomParticpantUpdate', { ContactId, IsMuted: true });
  }

  /** Mutes all in a room, who can't unmute until it is unlocked. */
  async lock(sessionId: string, RoomTopic: string, RoomNumber: number, IsMuted: boolean) {
    const breakout = this.find(sessionId);
    // Any earlier entry goes first, so locking twice leaves one entry, and unlocking a room that
    // wasn't locked changes nothing.
    breakout.locked = breakout.locked.filter(
      ({ topic, roomNumber }) => topic !== RoomTopic || roomNumber !== RoomNumber,
    );
    if (IsMuted) breakout.locked.push({ topic: RoomTopic, roomNumber: RoomNumber });
    await this.writeTopics(sessionId);
    this.event.hub.send(sessionId, 'muteBreakoutRoomParticpantUpdate', { RoomTopic, RoomNumber, IsMuted });
  }

  async lowerHand(sessionId: string, ContactId: string, RoomTopic: string) {
    const row = { PartitionKey: sessionId, RowKey: ContactId, IsHandRaised: false };
    await this.event.storage.mergeRow({ prefix: TABLES.participants, row });
    this.event.hub.send(sessionId, 'lowerBreakoutRoomParticipantHandUpdate', { ContactId, RoomTopic });
  }

  /** The worker's round. */
  async work() {
    // `close` deletes the current entry during the loop, which a Map allows without skipping the
    // others.
    for (const [sessionId, breakout] of this.running) {
      const session = programmeOf(this.event.content).find(({ Id }) => Id === sessionId);
      // A session that has left the programme is treated like one that has ended. This is checked
      // before the closing time, so that attendees are told the session is over. Until a closing
      // time is reached, people are still being seated.
      if (!session || session.EventTimeZoneEndDate < Date.now()) await this.close(sessionId, { SessionEnded: true });
      else if (breakout.closesAt !== null && breakout.closesAt <= Date.now()) await this.close(sessionId);
      else await this.seatWaiting(sessionId, breakout);
    }
  }

  /** With what somebody has to know who comes later, or was away when it was said. */
  private async writeTopics(sessionId: string) {
    const breakout = this.find(sessionId);
    // One row for each topic, with its locked rooms as text: rooms 1 and 3 give "1,3", and none
    // gives an empty string.
    const rows = breakout.topics.map((RowKey) => ({
      PartitionKey: sessionId,
      RowKey,
      Mode: 'Interactive',
      BroadcastMainStage: false,
      MutedRoomNumbers: lockedRoomsOf(breakout, RowKey).join(),
      EndDateTimeUtc: breakout.closesAt === null ? '' : new Date(breakout.closesAt).toISOString(),
    }));
    await Promise.all(rows.map((row) => this.event.storage.putRow({ prefix: TABLES.rooms, row })));
  }

  private async seatWaiting(sessionId: string, { topics, size, pace }: Breakout) {
    const rows = await this.rowsOf(sessionId);
    for (const topic of topics) {
      const people = rows.filter(({ Topic }) => Topic === topic);
      const waiting = people.filter((row) => !row.RoomToken && hasWaited(Date.parse(textOf(row.Timestamp)), pace));
      // The second argument has one number for each seated person, so it shows how full the rooms
      // are. With two people in room 1, one waiting and a size of 6, the call is `roomsFor(1, [1,
      // 1], 6)`. The filter drops the zeros of those without a room.
      const numbers = roomsFor(waiting.length, people.map(roomNumberOf).filter(Boolean), size);
      await Promise.all(waiting.map((row, position) => this.seat(row, numbers[position] ?? 1)));
    }
  }

  /** Not if the attendee has chosen another topic since the row was read. */
  private seat(read: TableRow['row'], RoomNumber: number) {
    const { PartitionKey, RowKey, Topic } = read;
    const roomName = roomNameOf(PartitionKey, textOf(Topic), RoomNumber);
    // The token is made for a room name that includes the topic, so it would lead to the wrong
    // room if the topic had changed. That is why the row goes along as it was read, and why token
    // and number are written together.
    const RoomToken = this.rooms.tokenFor(roomName, this.rooms.entrantOf(RowKey));
    return this.event.storage.mergeUnlessChanged({ prefix: TABLES.participants, row: read }, { RoomToken, RoomNumber });
  }

  private async rowsOf(sessionId: string) {
    const topics = this.running.get(sessionId)?.topics;
    if (!topics) return [];
    const rows = await this.event.storage.rows(TABLES.participants, where`PartitionKey eq ${sessionId}`);
    // Ignores people whose stored topic isn't among those that are open.
    return rows.filter(({ Topic }) => topics.includes(textOf(Topic)));
  }

  private async clear(prefix: string, sessionId: string) {
    const { storage } = this.event;
    const rows = await storage.rows(prefix, where`PartitionKey eq ${sessionId}`);
    await Promise.all(rows.map((row) => storage.deleteRow({ prefix, row })));
  }

  private find(sessionId: string) {
    // Returns the entry itself and not a copy, so callers change the running state by assigning to
    // it.
    const breakout = this.running.get(sessionId);
    if (!breakout) throw new Refusal(409, 'The rooms are closed.');
    return breakout;
  }
}

/**
 * A number without a token counts as 0, so nobody appears in a room that they can't enter yet.
 */
const roomNumberOf = ({ RoomToken, RoomNumber }: TableRow['row']) =>
  RoomToken && Number.isInteger(RoomNumber) ? Number(RoomNumber) : 0;
