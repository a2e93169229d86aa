import { getUserDetails } from '../../../core/attendee';
import type { SessionTableToken } from '../../../core/records';
import { instantOf } from '../../../core/time/wallClock';
import { CloudTable, type TableAccess } from '../../../data/cloud/CloudTable';
import { oneByOne } from '../../../data/cloud/oneByOne';
import { where } from '../../../data/cloud/values';
import { getMyAppearance } from '../../../subjects/people/appearance';

/** They come with the token of a session's broadcast, unless the sign-in has brought them. */
export interface BreakoutTokens {
  AttendeeBreakoutRoomToken?: SessionTableToken | null;
  AttendeeBreakoutRoomParticipantToken?: SessionTableToken | null;
}

declare module '../../../core/records' {
  interface UserDetails {
    BreakoutRoomBroadcastConfiguration?: TableAccess | null;
  }
}

/** What the host's messages have said about a topic, for those who didn't hear them. A platform may keep neither. */
interface BreakoutRoomEntity {
  /** Of the rooms that are muted as a whole, with commas between them. */
  MutedRoomNumbers: string;
  /** Once the closing has been announced. */
  EndDateTimeUtc: string;
}

interface BreakoutRoomParticipantEntity {
  ItemId: string;
  ContactId: string;
  FirstName: string;
  LastName: string;
  /** Empty when the attendee is in none. */
  Topic: string;
  /** These two are the platform's, once it has found a room. */
  RoomToken: string;
  RoomNumber: number;
  IsMuted: boolean;
  IsHandRaised: boolean;
}

const inTurn = oneByOne();

/** What the platform keeps about the breakout rooms of one session. */
export class BreakoutTables {
  constructor(
    readonly itemId: string,
    private readonly fetchTokens: () => Promise<BreakoutTokens | null>,
  ) {}

  /** None while the rooms are closed, or the attendee has no access to them. */
  async topics() {
    const table = await this.open('AttendeeBreakoutRoomToken');
    const rows = (await table?.all({ condition: where`PartitionKey eq ${this.itemId}` })) ?? [];
    return rows.map(({ RowKey }) => RowKey);
  }

  /** What the platform doesn't tell is undefined. */
  async stateOfRoom(topic: string, roomNumber: number | undefined) {
    const table = await this.open<BreakoutRoomEntity>('AttendeeBreakoutRoomToken');
    const row = await table?.get({ PartitionKey: this.itemId, RowKey: topic });
    return {
      isLocked: row?.MutedRoomNumbers?.split(',').includes(String(roomNumber)),
      closesAt: row?.EndDateTimeUtc ? instantOf(row.EndDateTimeUtc) : undefined,
    };
  }

  /** Null unless the main stage is being broadcast into the rooms. */
  async broadcast() {
    const access = getUserDetails()?.BreakoutRoomBroadcastConfiguration;
    if (!access) return null;
    const table = new CloudTable<{ MuteAllAttendeesInBreakoutRooms: boolean }>(access);
    const [row] = await table.all({ condition: where`PartitionKey eq ${this.itemId}` });
    return row ? { mutesAll: row.MuteAllAttendeesInBreakoutRooms === true } : null;
  }

  /** Token, room, mute and hand of an earlier topic go with it. */
  updateParticipantEntry(Topic: string) {
    const { FirstName, LastName } = getMyAppearance();
    const { keys } = this;
    const who = { ItemId: this.itemId, ContactId: keys.RowKey, FirstName: FirstName ?? '', LastName: LastName ?? '' };
    const row = { ...keys, ...who, Topic, RoomToken: '', RoomNumber: 0, IsMuted: false, IsHandRaised: false };
    return inTurn(async () => (await this.participants()).insertOrReplace(row));
  }

  merge(change: { IsMuted: boolean } | { IsHandRaised: boolean }) {
    return inTurn(async () => (await this.participants()).merge({ ...this.keys, ...change }));
  }

  /** With all that was written before. */
  async ownRow() {
    await inTurn(async () => {});
    return (await this.participants()).get(this.keys);
  }

  private get keys() {
    return { PartitionKey: this.itemId, RowKey: getUserDetails()?.Id ?? '' };
  }

  private async participants() {
    const table = await this.open<BreakoutRoomParticipantEntity>('AttendeeBreakoutRoomParticipantToken');
    if (!table) throw new Error('The platform gives no access to the participants of this session');
    return table;
  }

  private async open<Columns extends object>(name: keyof BreakoutTokens) {
    const known = getUserDetails()?.KelmoraAppServiceSettings?.[`${name}s`];
    const token = known?.find(({ SessionId }) => SessionId === this.itemId) ?? (await this.fetchTokens())?.[name];
    return token && new CloudTable<Columns>({ ...token, SasToken: token.TableSasToken });
  }
}
