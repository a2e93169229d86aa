import { getAppConfiguration, getMessage } from '../app';
import { getEventId } from '../event';
import { logFailure } from '../log';
import * as MessageBox from '../MessageBox';
import { isOnline } from '../offline/connection';
import { type HubMethods, hubEvents } from './hubEvents';
import { type Following, LiveConnection } from './LiveConnection';

/** The signed-in attendee's live connection for everything. It ends with the page. */

const connection = new LiveConnection({ hub: 'virtualAttendeeRelayHub', events: hubEvents });
let isCreated = false;

/** Opens the connection, once for each page. */
export async function createConnection(): Promise<void> {
  if (isCreated) return;
  if (!getAppConfiguration()?.WebApiUri) return logFailure('hub', "don't create connection without data");
  isCreated = true;
  follow({ groupId: getEventId() });
  const isOpen = await connection.open();
  // Offline, the attendee sees the bar already.
  if (isOpen || !isOnline()) return;
  const isMissing = () => connection.state.value !== 'connected';
  MessageBox.alert(getMessage('Error'), getMessage('CouldNotConnect'), { while: isMissing });
}

/** Listens, belongs to the group and reads what was missed, until the returned function is called. */
export const follow = (following: Following<typeof hubEvents>) => connection.follow(following);

/** Tells the members of a group. Throws when the platform can't be known to have it. */
export async function send<Method extends keyof HubMethods>(
  method: Method,
  fields: HubMethods[Method] & { groupId: string },
): Promise<void> {
  await connection.call(method, fields, 'virtualAttendeePortalHub');
}

/** For what has to be told however long it takes: as soon as there is a connection, and again until it succeeds. */
export function whenConnected(tell: () => Promise<unknown>) {
  const stop = follow({
    async catchUp() {
      await tell();
      stop();
    },
  });
}
