import { getMessage } from '../../../../core/app';
import { getMyContactId } from '../../../../core/attendee';
import { getEventId } from '../../../../core/event';
import { underBriefMask } from '../../../../core/waiting/underMask';
import { processTrackingPoint } from '../../../../data/collectors/TrackingPointsCollector';
import type { MeetingHubConnection } from '../../../../data/records/meetings';
import { tellRefusal } from '../../../../data/tellRefusal';
import { connectionMessage } from '../../../../subjects/meetingHub/connectionMessage';
import type { UnsavedConnection } from '../../../../subjects/meetingHub/holdsChange';
import {
  deleteConnection,
  getConnectionByConnectionId,
  getOtherContactId,
  isAccepted,
  isAsked,
  isBeingChanged,
  sendConnectionMessage,
  updateConnection,
} from '../../../../subjects/meetingHub/MeetingHubHelper';

/** What the attendee does with a connection. The other one hears of it when the platform has it. */

export const connect = (contactId: string) =>
  orTell(async () => {
    const myId = getMyContactId();
    const request = { eventId: getEventId(), fromContactId: myId, toContactId: contactId } as const;
    const connection = await updateConnection({ ...request, connectionStatus: 'Pending' });
    // In the same second the other one may have asked as well: both want it.
    if (isAsked(connection)) await accept(connection);
    else sendConnectionMessage(connection, 'ConnectionRequested');
  });

/** Answers whether it was accepted. The page and the notice both ask. */
export const acceptConnection = async (connection: MeetingHubConnection) =>
  !isBeingChanged(getOtherContactId(connection)) && orTell(() => accept(connection));

/** Declines a request, withdraws an own one or removes the connection. */
export const disconnect = (connection: MeetingHubConnection) =>
  orTell(async () => {
    if (await deleteConnection(connection)) return sendConnectionMessage(connection, 'ConnectionDeleted');
    const now = getConnectionByConnectionId(connection.connectionId);
    const news = isAccepted(connection) ? 'MeetingHubScheduledMeetingUpdated' : 'ConnectionAccepted';
    if (now) connectionMessage.reach(news, now);
  });

/**
 * Also for two who connect without a request. Answers the platform's record, which isn't accepted when the attendee has
 * asked before.
 */
export async function accept(request: Omit<UnsavedConnection, 'connectionStatus'>) {
  const connection = await updateConnection({ ...request, connectionStatus: 'Accepted' });
  if (isAccepted(connection)) {
    sendConnectionMessage(connection, 'ConnectionAccepted');
    processTrackingPoint('MeetingHub - Connection Made', getMyContactId(), getOtherContactId(connection));
  }
  return connection;
}

async function orTell(work: () => Promise<unknown>) {
  try {
    await underBriefMask(work);
    return true;
  } catch (failure) {
    const text = getMessage('UnableToMakeConnection', 'Unable to make Connection');
    tellRefusal({ what: 'Connecting', text }, failure);
    return false;
  }
}
