import type { ConnectionNews } from '../../core/hub/hubEvents';
import { membersOf } from '../../core/outsideData';
import type { MeetingHubConnection } from '../../data/records/meetings';

/** What another attendee's device has told of a connection. */
export interface News {
  type: ConnectionNews;
  connection: MeetingHubConnection;
}

export function isConnection(value: unknown): value is MeetingHubConnection {
  const { connectionId, fromContactId, toContactId, connectionStatus } = membersOf(value);
  const isNamed = [connectionId, fromContactId, toContactId].every((id) => typeof id === 'string' && id !== '');
  return isNamed && (connectionStatus === 'Pending' || connectionStatus === 'Accepted');
}

/**
 * The news with the platform's own record in it, or null when the platform knows nothing of the kind, or no longer:
 * what has been done since may be this attendee's doing, and isn't told as the other one's.
 */
export function confirmed({ type, connection }: News, connections: readonly MeetingHubConnection[]): News | null {
  const known = connections.find(({ connectionId }) => connectionId === connection.connectionId);
  if (type === 'ConnectionDeleted') return known ? null : { type, connection };
  return known && isSo(type, connection, known) ? { type, connection: known } : null;
}

function isSo(type: ConnectionNews, told: MeetingHubConnection, known: MeetingHubConnection) {
  if (type === 'ConnectionRequested') return known.connectionStatus === 'Pending';
  if (type === 'ConnectionAccepted') return known.connectionStatus === 'Accepted';
  return known.scheduledMeetingStatus === told.scheduledMeetingStatus;
}
