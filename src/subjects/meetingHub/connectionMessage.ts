import type { ConnectionNews } from '../../core/hub/hubEvents';
import { Moment } from '../../core/moments';
import type { MeetingHubConnection } from '../../data/records/meetings';

/**
 * The other attendee has changed the connection, or the meeting in it, and `connections` has followed. The record is
 * the platform's own; of a connection that is gone, it is the last one.
 */
export const connectionMessage = new Moment<[type: ConnectionNews, connection: MeetingHubConnection]>(
  'connectionMessage',
);
