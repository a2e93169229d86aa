import { getMyContactId, getUserDetails } from '../../../core/attendee';
import { getMobileAppPreferences } from '../../../core/event';
import { getServerInstant } from '../../../core/time/TimeProvider';
import type { Keys } from '../../../data/cloud/CloudTable';
import { eventTable } from '../../../data/cloud/eventTable';
import { where } from '../../../data/cloud/values';
import { positionInQueue } from '../../../subjects/queues/positionInQueue';
import { startOf, type TicketRow } from './ticket';

/** The two tables that the app shares with the help desk. An attendee has one row in each at most. */

declare module '../../../core/records' {
  interface UserDetails {
    LiveSupportTicketSasToken?: string;
    /** Those who wait count each other. */
    LiveSupportContactQueueSasToken?: string;
    /** For the attendee's own row, where the other token only reads. */
    LiveSupportContactQueueWriteSasToken?: string;
    LiveSupportChatSasToken?: string;
    Phone?: string | null;
  }
}

interface TicketColumns extends TicketRow {
  FirstName: string;
  LastName: string;
  Organization: string;
  Position: string;
  Email: string;
  Phone: string;
  Mobile: string;
  ContactPhotoUri: string;
  Duration: number;
  NumberOfTickets: number;
  TeamMemberContactId: string;
  TeamMemberFirstName: string;
  TeamMemberLastName: string;
  TeamMemberRoomToken: string;
}

const storage = () => ({ TableStorageUri: getUserDetails()?.TableStorageUriKelmora });
const tickets = () => eventTable<TicketColumns>('lst', getUserDetails()?.LiveSupportTicketSasToken, storage());
const queue = () => eventTable<object>('lscq', getUserDetails()?.LiveSupportContactQueueSasToken, storage());

function ownQueueRow() {
  const { LiveSupportContactQueueWriteSasToken: own, LiveSupportContactQueueSasToken: all } = getUserDetails() ?? {};
  return eventTable<object>('lscq', own ?? all, storage());
}

function myKeys(): Keys {
  const PartitionKey = getMobileAppPreferences()?.KelmoraPortalId;
  if (!PartitionKey) throw new Error('The event has no help desk');
  return { PartitionKey, RowKey: getMyContactId() };
}

const READ_COLUMNS = ['Status', 'VideoCallStatus', 'ContactRoomToken', 'SupportRequestMessage', 'Started', 'Opened'];

export async function readTicket() {
  const { PartitionKey, RowKey } = myKeys();
  const condition = where`PartitionKey eq ${PartitionKey} and RowKey eq ${RowKey}`;
  return (await tickets().page({ condition, columns: READ_COLUMNS })).rows[0] ?? null;
}

/** The service's clock tells whole seconds, and a request can be given up and made again within one. */
export async function getStart() {
  const { PartitionKey, RowKey } = myKeys();
  const time = await tickets().getTime(where`PartitionKey eq ${PartitionKey} and RowKey eq ${RowKey}`);
  return time.getTime() + (Date.now() % 1000);
}

/** Begins anew, whatever became of an earlier request. */
export async function writeTicket(question: string, started: number) {
  const me = getUserDetails();
  await tickets().insertOrMerge({
    ...myKeys(),
    FirstName: me?.FirstName ?? '',
    LastName: me?.LastName ?? '',
    Organization: me?.Organization ?? '',
    Position: me?.Position ?? '',
    Email: me?.Email ?? '',
    Phone: me?.Phone ?? '',
    Mobile: me?.Mobile ?? '',
    ContactPhotoUri: me?.PhotoUri ?? '',
    Status: 'awating',
    Started: new Date(started),
    Opened: '',
    Duration: 0,
    NumberOfTickets: 0,
    VideoCallStatus: 'none',
    SupportRequestMessage: question,
    ContactRoomToken: '',
    TeamMemberContactId: '',
    TeamMemberFirstName: '',
    TeamMemberLastName: '',
    TeamMemberRoomToken: '',
  });
}

/** At its end, also for whoever is there already. */
export const joinQueue = () => ownQueueRow().insertOrMerge(myKeys());

/** At its end, unless the attendee has a place. */
export const keepPlace = () => ownQueueRow().insert(myKeys());

export async function readPosition() {
  const { PartitionKey, RowKey } = myKeys();
  const waiting = await queue().all({ condition: where`PartitionKey eq ${PartitionKey}`, columns: ['Timestamp'] });
  return positionInQueue(waiting, RowKey);
}

export const noteOpening = () => tickets().merge({ ...myKeys(), Opened: new Date(getServerInstant()).toISOString() });

/** A token of an earlier call would open its room again. */
export const requestCall = () =>
  tickets().merge({ ...myKeys(), VideoCallStatus: 'requested', ContactRoomToken: '', TeamMemberRoomToken: '' });

export async function closeTicket(started: number) {
  const closed = { Status: 'closed', TeamMemberContactId: '', VideoCallStatus: 'none', SupportRequestMessage: '' };
  if (await changeTicket(started, () => closed)) await ownQueueRow().delete(myKeys());
}

/** The call that had this token, and none that came after it. Without a token it is the one that was asked for. */
export async function closeCall(started: number, roomToken: string) {
  const closed = { VideoCallStatus: 'none', ContactRoomToken: '', TeamMemberRoomToken: '' };
  await changeTicket(started, (row) => (!roomToken || row.ContactRoomToken === roomToken ? closed : {}));
}

/** Answers false, and changes nothing, when the ticket is gone or the attendee has asked anew since. */
async function changeTicket(started: number, changeOf: (row: Partial<TicketColumns>) => Partial<TicketColumns>) {
  const isSame = (row: Partial<TicketColumns> | null) => row !== null && startOf(row) === started;
  if (!isSame(await readTicket())) return false;
  return isSame(await tickets().change(myKeys(), (row) => (isSame(row) ? changeOf(row) : {})));
}
