import { getAppConfiguration } from '../../../core/app';
import { getMyContactId, getUserDetails } from '../../../core/attendee';
import { getEventId } from '../../../core/event';
import type { QueueAccess } from '../../../core/records';
import { getServerInstant } from '../../../core/time/TimeProvider';
import type { Row } from '../../../data/cloud/CloudTable';
import { eventTable } from '../../../data/cloud/eventTable';
import { oneByOne } from '../../../data/cloud/oneByOne';
import { putMessage } from '../../../data/cloud/putMessage';
import { where } from '../../../data/cloud/values';
import type { ExhibitorLivePresentation } from '../../../data/records/exhibitors';
import { getAttendeeData } from '../../../subjects/exhibitionMeetings/exhibitionMeetings';
import { getMyAppearance } from '../../../subjects/people/appearance';

declare module '../../../core/records' {
  interface UserDetails {
    ExhibitionTableStorageConfiguration?: ExhibitionTableStorageConfiguration | null;
  }
  interface ExhibitionTableStorageConfiguration extends QueueAccess<'ExhibitionPresentation'> {
    ExhibitionPresentationAttendeeSasToken?: string;
    ExhibitionPresentationParticipantSasToken?: string;
  }
}

type PresentationColumns = Omit<
  ExhibitorLivePresentation,
  'Id' | 'ExhibitionId' | 'StartDateTimeUtc' | 'EndDateTimeUtc'
> & {
  StartDateTime: string;
  EndDateTime: string;
};

/** One person in one presentation, on the platform's side as on the app's. */
interface ParticipantColumns {
  PresentationId: string;
  ContactId: string;
  FirstName: string;
  LastName: string;
  /** The attendee's card, as JSON. */
  AttendeeData: string;
  IsPresenter: boolean;
  /** Written by the platform alone: who lets the others in. */
  IsHost?: boolean;
  /** Who is "removed" by the presenting side has to go. */
  Status: 'online' | 'offline' | 'removed';
  /** Tells on which device the attendee has joined last. Older apps leave it out. */
  VisitId?: string;
  /** Whoever has been silent for long is no longer there, whatever their status says. */
  LastPing: Date | string;
  /** Written by the platform for those who are let in. */
  RoomToken?: string;
  IsHandRaised?: boolean;
  HandRaisedAt?: Date | string;
}
export type Participant = Row<ParticipantColumns>;

const SILENT_MS = 60_000;

const access = () => getUserDetails()?.ExhibitionTableStorageConfiguration ?? {};
const open = <Columns extends object>(prefix: string, token: string | undefined) =>
  eventTable<Columns>(prefix, token, { TableStorageUri: getUserDetails()?.TableStorageUriKelmora });

const participants = () => open<ParticipantColumns>('vepp', access().ExhibitionPresentationParticipantSasToken);
const myKeys = (presentationId: string) => ({ PartitionKey: presentationId, RowKey: getMyContactId() });
const serverTime = (ago = 0) => new Date(getServerInstant() - ago);

/** False for those who aren't signed in, too. */
export const hasPresentations = () => Boolean(access().ExhibitionPresentationAttendeeSasToken);

/** Those that have not ended. */
export async function readPresentations(): Promise<ExhibitorLivePresentation[]> {
  const table = open<PresentationColumns>('vmep', access().ExhibitionPresentationAttendeeSasToken);
  // The column is a text, which is compared as one.
  const now = `${serverTime().toISOString().slice(0, 'YYYY-MM-DDTHH:mm'.length)}+00:00`;
  const rows = await table.all({ condition: where`EndDateTime gt ${now}` });
  return rows.map(({ PartitionKey, RowKey, StartDateTime = '', EndDateTime = '', Topic = '', ...columns }) => ({
    ...columns,
    Id: RowKey,
    ExhibitionId: PartitionKey,
    Topic,
    StartDateTimeUtc: StartDateTime,
    EndDateTimeUtc: EndDateTime,
  }));
}

/** Who is in this presentation, or in any. */
export function readParticipants(presentationId?: string): Promise<Participant[]> {
  const present = where`Status eq ${'online'} and LastPing gt ${serverTime(SILENT_MS)}`;
  const condition = presentationId ? `${where`PartitionKey eq ${presentationId}`} and ${present}` : present;
  return participants().all({ condition, columns: ['IsPresenter', 'IsHost'] });
}

/** The host who is there, if any, and the attendee's own row without its secrets. */
export async function readHostAndMe(presentationId: string) {
  const { PartitionKey, RowKey } = myKeys(presentationId);
  const host = where`IsHost eq true and Status eq ${'online'} and LastPing gt ${serverTime(SILENT_MS)}`;
  const condition = `${where`PartitionKey eq ${PartitionKey}`} and (${where`RowKey eq ${RowKey}`} or (${host}))`;
  const rows = await participants().all({ condition, columns: ['IsHost', 'Status', 'VisitId', 'Timestamp'] });
  return {
    hostId: rows.find((row) => row.RowKey !== RowKey && row.IsHost === true)?.RowKey,
    me: rows.find((row) => row.RowKey === RowKey) ?? null,
  };
}

export const readMe = (presentationId: string) => participants().get(myKeys(presentationId));

const inTurn = oneByOne();

/** Takes a seat. What lay in the row from an earlier visit goes: the key to the room, and the raised hand. */
export function enter(presentationId: string, VisitId: string) {
  const { FirstName, LastName } = getMyAppearance();
  const row = {
    ...myKeys(presentationId),
    PresentationId: presentationId,
    ContactId: getMyContactId(),
    IsPresenter: false,
    FirstName: FirstName ?? '',
    LastName: LastName ?? '',
    AttendeeData: getAttendeeData(),
    VisitId,
  };
  return inTurn(() => participants().insertOrReplace({ ...row, Status: 'online', LastPing: serverTime() }));
}

export const leave = (presentationId: string) =>
  inTurn(() =>
    participants().merge({ ...myKeys(presentationId), Status: 'offline', RoomToken: '', LastPing: serverTime() }),
  );

export const ping = (presentationId: string) =>
  participants().merge({ ...myKeys(presentationId), LastPing: serverTime() });

export const raiseHand = (presentationId: string, IsHandRaised: boolean) =>
  participants().merge({ ...myKeys(presentationId), IsHandRaised, HandRaisedAt: serverTime() });

/** The host is there: the platform is asked for the key to the room, which it writes into the attendee's row. */
export const askForRoom = (presentationId: string) =>
  putMessage('ExhibitionPresentation', access(), {
    eventId: getEventId(),
    tenantAlias: getAppConfiguration()?.TenantAlias,
    contactId: getMyContactId(),
    presentationId,
  });
