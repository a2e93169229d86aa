import { signal } from '@preact/signals';
import { getMessage } from '../../core/app';
import { getMyContactId } from '../../core/attendee';
import { getMeetingHub } from '../../core/event';
import { CatchUp } from '../../core/hub/CatchUp';
import type { ConnectionNews } from '../../core/hub/hubEvents';
import { onToldByOwnDevices, ownDevices, tellOwnDevices } from '../../core/hub/ownDevices';
import { follow, send, whenConnected } from '../../core/hub/VirtualAttendeeConnectionHelper';
import * as MessageBox from '../../core/MessageBox';
import { isOnline } from '../../core/offline/connection';
import { endingRefusedSession, isSessionRefused } from '../../data/endSession';
import type { MeetingHubConnection } from '../../data/records/meetings';
import * as rest from '../../data/rest';
import { connectionMessage } from './connectionMessage';
import { confirmed, isConnection, type News } from './news';
import { pushToContact } from './pushToContact';

declare module '../../core/records' {
  interface MobileAppComponent {
    /** Only those who are connected may call, chat and write. */
    DisableFreeCall?: boolean;
    DisableMeetings?: boolean;
  }
}

/**
 * With whom the attendee is connected in the meeting hub, and who has asked whom. Only what the platform has answered
 * stands here: what another attendee's device tells of a connection is a hint to read the list again.
 */
export const connections = signal<readonly MeetingHubConnection[]>([]);

const reading = new CatchUp(loadConnections);
let unconfirmed: readonly News[] = [];
/** Grows with each change that is made here: a list that was asked for earlier may not know of it. */
let changes = 0;
/** The other one of each pair for which the platform hasn't answered a change yet. */
const changing = signal<readonly string[]>([]);
/** It is asked for again and again, and one box says as much as ten. */
let isFailureTold = false;

/** From the sign-in on: follows with whom the attendee is connected. */
export function connectSignalR() {
  follow({
    groupId: ownDevices(),
    on: onToldByOwnDevices(refreshConnections),
    catchUp: refreshConnections,
  });
  follow({
    groupId: `meetingHubConnection_${getMyContactId()}`,
    on: { meetingHubConnectionMessage: ({ Type, Data }) => hear(Type as ConnectionNews, Data) },
    catchUp: refreshConnections,
  });
}

/** For a page on which they are changed: not every client of the platform tells the attendee's other devices. */
export const refreshConnections = () => reading.run();

export const getConnectionByContactId = (contactId: string) =>
  connections.value.find((connection) => isBetween(connection, contactId));

export const getConnectionByConnectionId = (id: string) =>
  connections.value.find(({ connectionId }) => connectionId === id);

/** The other one of the two whom a connection, or a call, is about. */
export const getOtherContactId = ({ fromContactId, toContactId }: { fromContactId: string; toContactId: string }) =>
  fromContactId === getMyContactId() ? toContactId : fromContactId;

export const freeCallDisabled = () => getMeetingHub()?.DisableFreeCall === true;
export const meetingsDisabled = () => getMeetingHub()?.DisableMeetings === true;

type Connection = MeetingHubConnection | undefined;

export const isAccepted = (connection: Connection) => connection?.connectionStatus === 'Accepted';
/** Whether the other one waits for this attendee's answer. */
export const isAsked = (connection: Connection) =>
  connection?.connectionStatus === 'Pending' && connection.toContactId === getMyContactId();
/** Whether the two may call each other, chat and write. */
export const canCall = (connection: Connection) => !freeCallDisabled() || isAccepted(connection);
export const hasAcceptedMeeting = (connection: Connection) => connection?.scheduledMeetingStatus === 'Accepted';
export const hasPendingMeeting = (connection: Connection) =>
  ['FromContactRequesting', 'ToContactRequesting'].includes(connection?.scheduledMeetingStatus ?? '');

/** On a slow network the screen is the attendee's again before a change is answered. Nothing is sent twice then. */
export const isBeingChanged = (contactId: string) => changing.value.includes(contactId);

/** A new connection gets its id from the platform. */
export type UnsavedConnection = Omit<MeetingHubConnection, 'connectionId'> & { connectionId?: string };

/** The meeting in a connection has an action of its own. Answers the platform's record, which is in the list by then. */
export async function updateConnection(
  connection: UnsavedConnection,
  action: 'Component/UpdateConnection' | 'Component/UpdateMeetingHubScheduledMeeting' = 'Component/UpdateConnection',
): Promise<MeetingHubConnection> {
  const { connection: saved } = await change<{ connection?: unknown }>(action, connection);
  if (!isConnection(saved)) throw new Error('The platform answered no connection');
  show([...othersThan(saved), saved]);
  return saved;
}

export async function deleteConnection(connection: MeetingHubConnection) {
  await change('Component/DeleteConnection', connection);
  show(othersThan(connection));
}

/** What was changed here. */
function show(changed: readonly MeetingHubConnection[]) {
  changes += 1;
  connections.value = changed;
  tellOwnDevices();
}

/** What fails may have been done on another device, or be done all the same: the platform knows. */
async function change<Reply>(action: `Component/${string}`, connection: UnsavedConnection): Promise<Reply> {
  const contactId = getOtherContactId(connection);
  changing.value = [...changing.peek(), contactId];
  try {
    return await rest.get<Reply>(action, { json: JSON.stringify(connection) });
  } catch (error) {
    refreshConnections();
    throw error;
  } finally {
    changing.value = changing.peek().toSpliced(changing.peek().indexOf(contactId), 1); // another may be on its way
  }
}

/** Tells the other one what has been changed, once the platform has it. */
export function sendConnectionMessage(connection: MeetingHubConnection, type: ConnectionNews) {
  const contactId = getOtherContactId(connection);
  pushToContact(type, contactId);
  const groupId = `meetingHubConnection_${contactId}`;
  whenConnected(() => send('meetingHubConnectionMessage', { type, groupId, data: JSON.stringify(connection) }));
}

const isBetween = ({ fromContactId, toContactId }: MeetingHubConnection, contactId: string) =>
  fromContactId === contactId || toContactId === contactId;

const othersThan = ({ connectionId }: MeetingHubConnection) =>
  connections.peek().filter((other) => other.connectionId !== connectionId);

async function hear(type: ConnectionNews, connection: unknown) {
  if (!isConnection(connection) || !isBetween(connection, getMyContactId())) return;
  unconfirmed = [...unconfirmed, { type, connection }];
  await reading.run();
}

async function askForConnections(): Promise<unknown[]> {
  try {
    const asking = rest.get<{ connections?: unknown }>('Component/GetConnections');
    const { connections } = await endingRefusedSession(asking);
    if (!Array.isArray(connections)) throw new Error('The platform answered no connections');
    isFailureTold = false;
    return connections;
  } catch (error) {
    if (isOnline() && !isFailureTold && !isSessionRefused(error)) {
      MessageBox.alert(getMessage('Error', 'Error'), getMessage('UnableToLoadConnections'));
      isFailureTold = true;
    }
    throw error;
  }
}

async function loadConnections() {
  if (!getMeetingHub()) return;
  const asked = changes;
  const told = unconfirmed;
  const answer = await askForConnections();
  if (asked !== changes) return loadConnections();
  connections.value = answer.filter(isConnection);
  unconfirmed = unconfirmed.filter((news) => !told.includes(news));
  for (const news of told) {
    const { type, connection } = confirmed(news, connections.value) ?? {};
    if (type && connection) connectionMessage.reach(type, connection);
  }
}
