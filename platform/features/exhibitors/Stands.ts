import { textOf } from '../../../src/core/outsideData';
import { where } from '../../../src/data/cloud/values';
import type { Exhibitor } from '../../../src/data/records/exhibitors';
import type { RunningEvent } from '../../RunningEvent';
import { recordsOf } from '../../recordsOf';
import type { TableRow } from '../../storage/EventStorage';
import { Refusal } from '../../webServer';
import type { Chats, Line } from '../chat/Chats';
import { PRESENCE, portalIdOf } from '../people/presence';
import type { Rooms } from '../rooms/Rooms';

const MEETINGS = 'vmem';

/** Somebody who waits at a stand, or talks with its staff. */
export interface Visitor {
  contactId: string;
  name: string;
  status: 'waiting-for-approval' | 'accepted';
  type: 'video' | 'chat';
  /** Of the staff, once somebody has accepted. */
  staffId: string;
  /** What has been said in their chat, the latest last. */
  lines: Required<Line>[];
}

/** The exhibitors' side: who is at which stand, and what becomes of those who ask for them. */
export class Stands {
  /** The stands whose staff have left. */
  private readonly empty: Set<string>;

  constructor(
    private readonly event: RunningEvent,
    private readonly rooms: Rooms,
    private readonly chats: Chats,
  ) {
    this.empty = event.memory.keep('stands', { empty: new Set<string>() }).empty;
    event.storage.beforeReading(PRESENCE, () => this.tellWhoIsThere());
  }

  get exhibitors() {
    return recordsOf<Exhibitor>(this.event.content, 'Exhibitors');
  }

  find(exhibitionId: string) {
    const exhibitor = this.exhibitors.find(({ Id }) => Id === exhibitionId);
    if (!exhibitor) throw new Refusal(404, 'No such stand.');
    return exhibitor;
  }

  isStaffed(exhibitionId: string) {
    return !this.empty.has(exhibitionId);
  }

  /** Those who wait go on waiting, and those who talk hear nothing more. */
  async leave(exhibitionId: string) {
    this.empty.add(exhibitionId);
    const PartitionKey = portalIdOf(this.event);
    const rows = this.find(exhibitionId).Contacts?.map(({ Id }) => ({ PartitionKey, RowKey: Id })) ?? [];
    await Promise.all(rows.map((row) => this.event.storage.deleteRow({ prefix: PRESENCE, row })));
  }

  comeBack(exhibitionId: string) {
    this.empty.delete(exhibitionId);
  }

  /** The stands at which somebody waits, once for each. Before an attendee has used the tables, nobody does. */
  async waiting() {
    const { storage } = this.event;
    const rows = storage.running ? await storage.rows(MEETINGS, where`Status eq ${'waiting-for-approval'}`) : [];
    return rows.map(({ PartitionKey }) => PartitionKey);
  }

  /** In the order in which they came. */
  async visitors(exhibitionId: string): Promise<Visitor[]> {
    const rows = await this.event.storage.rows(
      MEETINGS,
      where`PartitionKey eq ${exhibitionId} and Status ne ${'closed'}`,
    );
    const sorted = rows.toSorted((a, b) => Date.parse(textOf(a.Timestamp)) - Date.parse(textOf(b.Timestamp)));
    return Promise.all(
      sorted.map(async (row) => ({
        contactId: row.RowKey,
        name: `${textOf(row.AttendeeFirstName)} ${textOf(row.AttendeeLastName)}`.trim(),
        status: row.Status === 'accepted' ? 'accepted' : 'waiting-for-approval',
        type: row.Type === 'chat' ? 'chat' : 'video',
        staffId: textOf(row.ExhibitorId),
        lines: row.Type === 'chat' ? await this.chats.lastLines(chatOf(row)) : [],
      })),
    );
  }

  /** Not if the visitor has left meanwhile. */
  async accept(exhibitionId: string, contactId: string, staffId = '') {
    const staff = this.find(exhibitionId).Contacts ?? [];
    const person = staff.find(({ Id }) => Id === staffId) ?? staff[0];
    const row = await this.rowOf(exhibitionId, contactId);
    if (!person || row?.Status !== 'waiting-for-approval') throw new Refusal(409, 'Nobody waits there any more.');
    const columns = {
      Status: 'accepted',
      ExhibitorId: person.Id,
      ExhibitorFirstName: person.FirstName,
      ExhibitorLastName: person.LastName,
      AttendeeRoomToken:
        row.Type === 'chat' ? '' : this.rooms.personalToken(roomNameOf(exhibitionId, contactId), contactId),
    };
    await this.event.storage.mergeUnlessChanged({ prefix: MEETINGS, row }, columns);
  }

  /** Refuses somebody who waits, or ends a meeting. */
  async close(exhibitionId: string, contactId: string) {
    const row = { PartitionKey: exhibitionId, RowKey: contactId, Status: 'closed' };
    await this.event.storage.mergeRow({ prefix: MEETINGS, row });
  }

  async write(exhibitionId: string, contactId: string, text: string) {
    const row = await this.rowOf(exhibitionId, contactId);
    const writer = this.find(exhibitionId).Contacts?.find(({ Id }) => Id === row?.ExhibitorId);
    if (!row || !writer || !text) throw new Refusal(409, 'There is nobody to write to, or nothing to say.');
    await this.chats.write(chatOf(row), { text, from: `${writer.FirstName} ${writer.LastName}` });
  }

  private async rowOf(exhibitionId: string, contactId: string) {
    const condition = where`PartitionKey eq ${exhibitionId} and RowKey eq ${contactId}`;
    return (await this.event.storage.rows(MEETINGS, condition))[0];
  }

  /** Apps of the staff tell it all the time; here it is told when somebody asks. */
  private async tellWhoIsThere() {
    const now = new Date().toISOString();
    const seen = Object.fromEntries(
      ['SeenOnline', 'SeenAsExhibitor'].flatMap((column) => [
        [column, now],
        [`${column}@odata.type`, 'Edm.DateTime'],
      ]),
    );
    const PartitionKey = portalIdOf(this.event);
    const staffed = this.exhibitors.filter(({ Id }) => this.isStaffed(Id));
    // In a large hall the same people stand at many stands.
    const staffIds = new Set(staffed.flatMap(({ Contacts }) => Contacts ?? []).map(({ Id }) => Id));
    await Promise.all(
      Array.from(staffIds, (RowKey) =>
        this.event.storage.putRow({ prefix: PRESENCE, row: { PartitionKey, RowKey, ...seen } }),
      ),
    );
  }
}

/** The blank belongs to it, as in the attendee's app. */
const chatOf = ({ ExhibitorId, RowKey }: TableRow['row']) => `ExhibitorAttendeeChat${textOf(ExhibitorId)} _${RowKey}`;

export const roomNameOf = (exhibitionId: string, contactId: string) => `stand_${exhibitionId}_${contactId}`;
