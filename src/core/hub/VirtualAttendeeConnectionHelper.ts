import { shell } from '../../shell/shell';
import { getAppConfiguration, getMessage, isOnline } from '../app';
import { getEventId, getUserDetails, logHubError, logHubSuccess } from '../Helper';
import { logFailure } from '../log';
import * as MessageBox from '../MessageBox';
import { hubConnected } from '../moments';
import { offline } from '../offline/connection';
import { type HubEvent, type HubMessage, type HubMethods, hubEvents, readHubMessage } from './hubEvents';

/**
 * The signed-in attendee's one live connection to the platform. Features say once what they listen to
 * and which groups they belong to; both hold however often the connection is lost.
 */

const RESTART_MS = 5000;

/** As the hub's client counts them. */
const STATES = { connecting: 0, connected: 1, reconnecting: 2, disconnected: 4 };

let connection: SignalR.Hub.Connection | undefined;
/** Brings the platform's events, and joins and leaves groups. */
let proxy: SignalR.Hub.Proxy | undefined;
let sendProxy: SignalR.Hub.Proxy | undefined;
let isCreated = false;

const isIn = (state: keyof typeof STATES) => connection?.state === STATES[state];

/** Opens the connection, once for each page. It ends with the page. */
export async function createConnection(): Promise<void> {
  if (isCreated) return;
  const address = getAppConfiguration()?.WebApiUri;
  if (!address) return logFailure('hub', "don't create connection without data");
  isCreated = true;
  joinGroup(getEventId());
  await open(`${address}/signalr`);
}

async function open(address: string) {
  try {
    const { hubConnection } = await import('./hubClient');
    connection = hubConnection(address, { useDefaultPath: false });
  } catch (error) {
    logFailure('Loading the hub client', error);
    setTimeout(open, RESTART_MS, address);
    return;
  }
  proxy = connection.createHubProxy('virtualAttendeeRelayHub');
  sendProxy = connection.createHubProxy('virtualAttendeePortalHub');
  // The client only hears hubs that have a listener when the connection starts.
  for (const event of hubEvents) proxy.on(event, (message: unknown) => receive(event, message));
  keepConnected(connection);
  try {
    await connection.start();
  } catch {
    // Without a network the attendee sees the offline bar already.
    if (isOnline() && !offline.peek()) MessageBox.alert(getMessage('Error'), getMessage('CouldNotConnect'));
  }
}

/** The client mends short losses by itself. Once it has given up, it has to be started again. */
function keepConnected(connection: SignalR.Hub.Connection) {
  let nextStart: ReturnType<typeof setTimeout> | undefined;
  const start = () => {
    clearTimeout(nextStart);
    connection.start();
  };
  const startAtOnce = () => {
    if (isIn('disconnected') && !document.hidden) start();
  };

  connection.stateChanged(({ newState }) => {
    console.log('hub -', Object.entries(STATES).find(([, state]) => state === newState)?.[0]);
    if (isIn('connected')) onConnected();
  });
  // Only what stands before the colon is logged: the rest may quote what attendees wrote.
  connection.error(({ message }) => logFailure('hub', message.split(':', 1)[0]));
  connection.disconnected(() => {
    clearTimeout(nextStart);
    nextStart = setTimeout(start, RESTART_MS);
  });
  shell.on('online', startAtOnce);
  document.addEventListener('visibilitychange', startAtOnce);
}

function onConnected() {
  for (const membership of memberships.values()) settle(membership);
  hubConnected.reach();
}

type Handler<Event extends HubEvent> = (message: HubMessage<Event>) => void;

const handlers = new Map<HubEvent, Set<Handler<HubEvent>>>();

/**
 * Listens to an event, whichever group it is said in: a handler for one group looks at `GroupId`.
 * Returns the function that stops listening.
 */
export function on<Event extends HubEvent>(event: Event, handler: Handler<Event>): () => void {
  const own: Handler<HubEvent> = (message) => handler(message as HubMessage<Event>);
  const all = handlers.get(event) ?? new Set();
  handlers.set(event, all.add(own));
  return () => {
    all.delete(own);
  };
}

function receive(event: HubEvent, received: unknown) {
  const message = readHubMessage(event, received);
  if (!message) return logFailure('hub', `unreadable ${event}`);
  for (const handler of handlers.get(event) ?? []) {
    try {
      handler(message);
    } catch (error) {
      logFailure(`hub - ${event}`, error);
    }
  }
}

interface Membership {
  groupId: string;
  chatRoomName: string | undefined;
  holders: number;
}

const memberships = new Map<string, Membership>();

/**
 * Belongs to the group until the returned function is called, and on while others hold it. A chat of
 * the meeting hub is joined by its room's name too.
 */
export function joinGroup(groupId: string, chatRoomName?: string): () => void {
  const membership = memberships.get(groupId) ?? { groupId, chatRoomName, holders: 0 };
  memberships.set(groupId, membership);
  membership.holders += 1;
  if (membership.holders === 1) settle(membership);

  let isHeld = true;
  return () => {
    if (!isHeld) return;
    isHeld = false;
    membership.holders -= 1;
    if (membership.holders === 0) settle(membership);
  };
}

/** Brings the platform's list of members in line with the app's, now or at the next connect. */
function settle(membership: Membership) {
  if (!isIn('connected')) return;
  if (membership.holders > 0) join(membership);
  else leave(membership);
}

async function join({ groupId, chatRoomName }: Membership) {
  try {
    if (chatRoomName === undefined) await invoke(proxy, 'joinGroup', { groupId });
    else {
      const contactToken = getUserDetails()?.ContactToken;
      await invoke(proxy, 'joinMeetingHubGroup', { groupId, contactToken, chatRoomName });
    }
    logHubSuccess('Attendee', groupId);
  } catch (error) {
    logHubError('Attendee', error);
  }
}

async function leave({ groupId }: Membership) {
  memberships.delete(groupId);
  try {
    await invoke(proxy, 'leaveGroup', { groupId });
  } catch (error) {
    logFailure('hub - leaving a group', error);
  }
}

/** Tells the members of a group. What can't be sent is logged and lost. */
export async function send<Method extends keyof HubMethods>(
  method: Method,
  fields: HubMethods[Method] & { groupId: string },
): Promise<void> {
  try {
    await invoke(sendProxy, method, fields);
  } catch (error) {
    logFailure(`hub - ${method}`, error);
  }
}

async function invoke(hub: SignalR.Hub.Proxy | undefined, method: string, fields: object) {
  // While it reconnects, the client takes messages without sending them, and never answers.
  if (!hub || !isIn('connected')) throw new Error('Not connected');
  await hub.invoke(method, fields);
}
