/*
 * Runs live support on two tables: a ticket for each attendee, with its status and that of a video
 * call, and a queue row while they wait. Taking somebody makes the ticket `active` and deletes the
 * queue row; putting them back reverses both. Calls and closing need an `active` ticket, so taking
 * comes first. These steps go through `change`, which refuses when the status is no longer the
 * expected one.
 */
import { textOf } from '../../../src/core/outsideData';
import { where } from '../../../src/data/cloud/values';
import { positionInQueue } from '../../../src/subjects/queues/positionInQueue';
import { GUEST } from '../../event/people/guest';
import type { RunningEvent } from '../../RunningEvent';
import type { TableRow } from '../../storage/EventStorage';
import { Refusal } from '../../webServer';
import type { Chats, Line } from '../chat/Chats';
import { portalIdOf } from '../people/presence';
import type { Phones } from '../phones/Phones';
import type { Rooms } from '../rooms/Rooms';

/**
 * `vanish` goes through these values, so a table added here is emptied with the others.
 */
export const TABLES = { tickets: 'lst', queue: 'lscq' };

export interface Visitor {
  contactId: string;
  name: string;
  organization: string;
  question: string;
  status: 'waiting' | 'active';
  /** In the queue. */
  position: number;
  /**
   * The ticket's `VideoCallStatus`. The desk writes `none`, `in-call` and `closed`; `requested` it
   * only reads.
   */
  call: string;
  lines: Required<Line>[];
}

const INVITATION = 'I have opened a video call for us. Tap “Request Video Call” to join me.';

/**
 * The token, the end of a call and the desk's page all take the name from here, so that both sides
 * meet in one room.
 */
export const roomOf = (contactId: string) => `support_${contactId}`;
const chatOf = (contactId: string) => `LiveSupportChat${contactId}`;

/** The support team's side of the tickets. Each attendee has one row, which both sides write. */
export class HelpDesk {
  constructor(
    private readonly event: RunningEvent,
    private readonly helpers: { chats: Chats; rooms: Rooms; phones: Phones },
  ) {}

  /** Those who talk with the team, then those who wait, the earliest first. */
  async visitors(): Promise<Visitor[]> {
    const { storage } = this.event;
    const [rows, queue] = await Promise.all([storage.rows(TABLES.tickets), this.queue()]);
    const visitors = rows.flatMap((row) => {
      // A status without an entry, such as `closed`, leaves the ticket out of the list.
      const status = STATUSES.get(row.Status);
      return status ? { status, position: positionInQueue(queue, row.RowKey), ...describe(row) } : [];
    });
    const active = visitors.filter(({ status }) => status === 'active');
    const waiting = visitors.filter(({ status }) => status === 'waiting').sort((a, b) => a.position - b.position);
    // `Promise.all` keeps the order of `active`, so the same index below finds a visitor's lines.
    const lines = await Promise.all(active.map(({ contactId }) => this.helpers.chats.lastLines(chatOf(contactId))));
    return [
      ...active.map((visitor, index) => ({ ...visitor, lines: lines[index] ?? [] })),
      ...waiting.map((visitor) => ({ ...visitor, lines: [] })),
    ];
  }

  async take(contactId: string) {
    const { phones } = this.helpers;
    const [TeamMemberFirstName, TeamMemberLastName] = GUEST.split(' ');
    // Comes before the queue row is deleted: if the ticket has moved on, the refusal leaves the
    // queue as it was.
    await this.change(contactId, 'awating', { Status: 'active', TeamMemberFirstName, TeamMemberLastName });
    await this.event.storage.deleteRow(this.queueRow(contactId));
    // Without such a component the message still goes out, with an empty title and component id.
    const component = this.event.content.configuration.MobileAppComponents.find(({ Type }) => Type === 'LiveSupport');
    phones.push(contactId, {
      title: component?.Heading ?? '',
      message: 'A team member is ready to chat with you now.',
      componentId: component?.Id ?? '',
      itemId: 'LiveSupport',
    });
  }

  /** They wait again, at the end. */
  async putBack(contactId: string) {
    this.endRoom(contactId);
    await this.change(contactId, 'active', { Status: 'awating', VideoCallStatus: 'none', ContactRoomToken: '' });
    await this.event.storage.putRow(this.queueRow(contactId));
  }

  answer(contactId: string, text: string) {
    return this.helpers.chats.write(chatOf(contactId), { text });
  }

  /** The member of the team enters the same room from a window of their own. Nobody is called who hasn't asked for it. */
  async openCall(contactId: string) {
    const ContactRoomToken = this.helpers.rooms.personalToken(roomOf(contactId), contactId);
    // `change` answers the old row, so this is the status before `in-call`. If it was `requested`,
    // the attendee is asking already and gets no invitation.
    const { VideoCallStatus } = await this.change(contactId, 'active', {
      VideoCallStatus: 'in-call',
      ContactRoomToken,
    });
    if (VideoCallStatus !== 'requested') await this.answer(contactId, INVITATION);
  }

  async endCall(contactId: string) {
    // The ticket stays `active`, so the conversation goes on and another call can be opened.
    await this.change(contactId, 'active', { VideoCallStatus: 'closed', ContactRoomToken: '' });
    this.endRoom(contactId);
  }

  async close(contactId: string) {
    await this.change(contactId, 'active', { Status: 'closed', VideoCallStatus: 'none', ContactRoomToken: '' });
    // Only after the change, so a refused one leaves the room open.
    this.endRoom(contactId);
  }

  /** As when the desk has lost its data: no word to anybody. */
  async vanish() {
    // Rows go whatever their status, without the check in `change`. Rooms and chats are left
    // alone.
    const { storage } = this.event;
    const all = await Promise.all(
      Object.values(TABLES).map(async (prefix) => ({ prefix, rows: await storage.rows(prefix) })),
    );
    await Promise.all(all.flatMap(({ prefix, rows }) => rows.map((row) => storage.deleteRow({ prefix, row }))));
  }

  private endRoom(contactId: string) {
    this.helpers.rooms.switchboard.end(roomOf(contactId));
  }

  private queue() {
    return this.event.storage.rows(TABLES.queue, where`PartitionKey eq ${portalIdOf(this.event)}`);
  }

  private queueRow(contactId: string) {
    // A place in the queue is identified by its keys alone, the same for putting and deleting. The
    // partition is the one that `queue` reads.
    return { prefix: TABLES.queue, row: { PartitionKey: portalIdOf(this.event), RowKey: contactId } };
  }

  /** The attendee may have gone, or changed something at the same moment. Answers the row as it was. */
  private async change(contactId: string, Status: string, columns: object) {
    const { storage } = this.event;
    const own = where`PartitionKey eq ${portalIdOf(this.event)} and RowKey eq ${contactId}`;
    // Read afresh, as the page with the button may be old. If two windows take the same visitor,
    // the second finds `active` instead of `awating` and gets the 409. A missing row is refused in
    // the same way.
    const [row] = await storage.rows(TABLES.tickets, own);
    if (row?.Status !== Status) throw new Refusal(409, 'This attendee has gone on meanwhile.');
    await storage.mergeUnlessChanged({ prefix: TABLES.tickets, row }, columns);
    return row;
  }
}

/**
 * From the status in a ticket to that on the desk. The key `awating` must stay equal to what
 * `putBack` and `demoVisitors` write, or those who wait drop off the list.
 */
const STATUSES = new Map<unknown, Visitor['status']>([
  ['awating', 'waiting'],
  ['active', 'active'],
]);

/**
 * `trim` removes the space that remains when one of the names is empty.
 */
const describe = (row: TableRow['row']) => ({
  contactId: row.RowKey,
  name: `${textOf(row.FirstName)} ${textOf(row.LastName)}`.trim(),
  organization: textOf(row.Organization),
  question: textOf(row.SupportRequestMessage),
  call: textOf(row.VideoCallStatus),
});
