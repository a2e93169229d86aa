import { getMessage } from '../../../../core/app';
import { getMyContactId } from '../../../../core/attendee';
import { getEventId } from '../../../../core/event';
import { underBriefMask } from '../../../../core/waiting/underMask';
import { processTrackingPoint } from '../../../../data/collectors/TrackingPointsCollector';
import type { MeetingHubConnection } from '../../../../data/records/meetings';
import {
  deleteConnection,
  getConnectionByContactId,
  getOtherContactId,
  isAccepted,
  sendConnectionMessage,
  type UnsavedConnection,
  updateConnection,
} from '../../../../subjects/meetingHub/MeetingHubHelper';

/** What the attendee does with a connection. The other one hears of it when the platform has it. */

export async function connect(contactId: string) {
  const myId = getMyContactId();
  // The other one may have asked while the attendee was still thinking.
  const known = getConnectionByContactId(contactId);
  if (known) return known.toContactId === myId && !isAccepted(known) && acceptConnection(known);
  const request = { eventId: getEventId(), fromContactId: myId, toContactId: contactId } as const;
  return save({ ...request, connectionStatus: 'Pending' }, 'ConnectionRequested');
}

/** Answers whether it was accepted. */
export async function acceptConnection(connection: MeetingHubConnection) {
  const isSaved = await save({ ...connection, connectionStatus: 'Accepted' }, 'ConnectionAccepted');
  if (isSaved) processTrackingPoint('MeetingHub - Connection Made', getMyContactId(), getOtherContactId(connection));
  return isSaved;
}

/** Declines a request, withdraws an own one or removes the connection. */
export const disconnect = (connection: MeetingHubConnection) =>
  orTell(async () => {
    await deleteConnection(connection);
    sendConnectionMessage(connection, 'ConnectionDeleted');
  });

const save = (connection: UnsavedConnection, news: 'ConnectionRequested' | 'ConnectionAccepted') =>
  orTell(async () => {
    sendConnectionMessage(await updateConnection(connection), news);
  });

async function orTell(work: () => Promise<void>) {
  const report = { what: 'Connecting', text: getMessage('UnableToMakeConnection', 'Unable to make Connection') };
  return (await underBriefMask(() => work().then(() => true), report)) === true;
}
