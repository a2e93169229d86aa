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
import { askOrFind } from '../../data/askOrFind';
import { untilAnswered } from '../../data/cloud/untilAnswered';
import { endingRefusedSession, isSessionRefused } from '../../data/endSession';
import type { MeetingHubConnection } from '../../data/records/meetings';
import * as rest from '../../data/rest';
import { connectionMessage } from './connectionMessage';
import { holdsChange, type UnsavedConnection } from './holdsChange';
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
/** Of those that are gone, the platform's last records are only here. The other one's news may come after the list. */
const gone = new Map<string, MeetingHubConnection>();
/** Grows with each change that is made here, and each list: one that was asked for earlier may not know of it. */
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

/** The meeting in a connection has an action of its own. Answers the platform's record, which is in the list by then. */
export async function updateConnection(
  connection: UnsavedConnection,
  action: 'Component/UpdateConnection' | 'Component/UpdateMeetingHubScheduledMeeting' = 'Component/UpdateConnection',
): Promise<MeetingHubConnection> {
  const before = getConnectionByConnectionId(connection.connectionId ?? '');
  const saved = await change(connection, {
    async ask() {
      const { connection: saved } = await tell<{ connection?: unknown }>(action, connection);
      if (!isConnection(saved)) throw new Error('The platform answered no connection');
      return saved;
    },
    find: (known) => known.find((now) => holdsChange(now, connection, before)),
  });
  show([...othersThan(saved), saved]);
  return saved;
}

/** Answers false when the other one has accepted it, or a meeting, meanwhile: what the two have by now wasn't to end. */
export async function deleteConnection(connection: MeetingHubConnection): Promise<boolean> {
  const isDeleted = await change(connection, {
    async ask() {
      await untilAnswered(readConnections);
      const now = getConnectionByConnectionId(connection.connectionId);
      if (now && hasAcceptedSince(connection, now)) return false;
      if (now) await tell('Component/DeleteConnection', connection);
      return true;
    },
    find: (known) => known.every(({ connectionId }) => connectionId !== connection.connectionId) || undefined,
  });
  if (isDeleted) show(othersThan(connection));
  return isDeleted;
}

const hasAcceptedSince = (seen: MeetingHubConnection, now: MeetingHubConnection) =>
  now.connectionStatus !== seen.connectionStatus || (hasAcceptedMeeting(now) && !hasAcceptedMeeting(seen));

/** What was changed here. */
function show(changed: readonly MeetingHubConnection[]) {
  changes += 1;
  connections.value = changed;
  tellOwnDevices();
}

const tell = <Reply>(action: `Component/${string}`, connection: UnsavedConnection) =>
  rest.get<Reply>(action, { json: JSON.stringify(connection) });

interface Change<Reply> {
  ask(): Promise<Reply>;
  /** What the reply would have said, by the platform's list after it was lost. */
  find(known: readonly MeetingHubConnection[]): Reply | undefined;
}

/** What fails may have been done on another device: the platform knows. */
const change = <Reply>(connection: UnsavedConnection, { ask, find }: Change<Reply>): Promise<Reply> =>
  whileChanging(connection, async () => {
    try {
      return await askOrFind(ask, async () => find(await untilAnswered(readConnections)));
    } catch (error) {
      if (!isSessionRefused(error)) refreshConnections();
      throw error;
    }
  });

/** For a change that has to ask the platform something first: see `isBeingChanged`. */
export async function whileChanging<Result>(connection: UnsavedConnection, work: () => Promise<Result>) {
  const contactId = getOtherContactId(connection);
  changing.value = [...changing.peek(), contactId];
  try {
    return await work();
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

async function hear(type: ConnectionNews, told: unknown) {
  if (!isConnection(told) || !isBetween(told, getMyContactId())) return;
  const last = getConnectionByConnectionId(told.connectionId) ?? gone.get(told.connectionId);
  const connection = type === 'ConnectionDeleted' ? last : told;
  if (connection) unconfirmed = [...unconfirmed, { type, connection }];
  await reading.run();
}

/** Brings the list up to date, for those who can't wait for their turn. */
export async function readConnections(): Promise<readonly MeetingHubConnection[]> {
  const asked = changes;
  const { connections: list } = await rest.get<{ connections?: unknown }>('Component/GetConnections');
  if (!Array.isArray(list)) throw new Error('The platform answered no connections');
  if (asked !== changes) return readConnections();
  changes += 1;
  const before = connections.peek();
  connections.value = list.filter(isConnection);
  for (const one of before) if (!getConnectionByConnectionId(one.connectionId)) gone.set(one.connectionId, one);
  return connections.peek();
}

function tellUnknown(error: unknown) {
  if (!isOnline() || isFailureTold || isSessionRefused(error)) return;
  MessageBox.alert(getMessage('Error', 'Error'), getMessage('UnableToLoadConnections'));
  isFailureTold = true;
}

async function loadConnections() {
  if (!getMeetingHub()) return;
  const told = unconfirmed;
  try {
    await endingRefusedSession(untilAnswered(readConnections));
    isFailureTold = false;
  } catch (error) {
    tellUnknown(error);
    throw error;
  }
  unconfirmed = unconfirmed.filter((news) => !told.includes(news));
  for (const news of told) {
    gone.delete(news.connection.connectionId);
    const { type, connection } = confirmed(news, connections.value) ?? {};
    if (type && connection) connectionMessage.reach(type, connection);
  }
}
