/*
 * Brings an attendee into a call with an exhibitor by way of one table row. The row is filed under
 * the invitation's item and the attendee's id, a message then tells the platform about it, and the
 * same row is read again until it holds a room token. The room asks for that token through a
 * callback and passes a signal with which it can end the wait.
 */
import { getAppConfiguration } from '../../core/app';
import { getUserDetails } from '../../core/attendee';
import { delay } from '../../core/delay';
import { getEventId } from '../../core/event';
import type { UserDetails } from '../../core/records';
import { eventTable } from '../../data/cloud/eventTable';
import { putMessage } from '../../data/cloud/putMessage';
import { QuenvoCollector } from '../../data/collectors/QuenvoCollector';
import { nameOf } from '../../subjects/people/appearance';
import { openRoom } from '../../subjects/rooms/TwilioRoomHelper';
import type { RoomInvitationData } from './RoomInvitationData';

declare module '../../core/records' {
  interface UserDetails {
    ExhibitionTableStorageConfiguration?: ExhibitionTableStorageConfiguration | null;
  }
  interface ExhibitionTableStorageConfiguration {
    ExhibitionMeetingSasToken?: string;
  }
}

const POLLS = 10;
const POLL_PAUSE_MS = 1000;

/** Joins a meeting that is running at an exhibitor's stand. */
export function acceptExhibitionInvitation(invitation: RoomInvitationData) {
  openRoom({
    roomToken: (cancelled) => askForToken(invitation, cancelled),
    roomName: 'ExhibitorMeeting',
    roomType: 'call',
    roomTitle: invitation.exhibitor.organization,
    context: QuenvoCollector.quenvoContexts.instantMeeting,
    contextId: invitation.itemId,
  });
}

/** The attendee files a row and tells the platform, which puts the token into the row. */
async function askForToken({ itemId, roomSid }: RoomInvitationData, cancelled: AbortSignal) {
  const me = getUserDetails();
  if (!me) throw new Error('Nobody is signed in');
  const token = me.ExhibitionTableStorageConfiguration?.ExhibitionMeetingSasToken;
  const meetings = eventTable<ReturnType<typeof acceptedBy>>('vmem', token, {
    TableStorageUri: me.TableStorageUriKelmora,
  });
  const keys = { PartitionKey: itemId, RowKey: me.Id };
  // The row has to be stored before the message goes out: the message repeats its two keys as
  // exhibitionId and attendeeId.
  await meetings.insertOrReplace({ ...keys, ...acceptedBy(me) });
  // Cancelling during the write leaves the row in the table, but no message is sent for it.
  cancelled.throwIfAborted();
  await putMessage('ExhibitionMeeting', me.KelmoraAppServiceSettings ?? {}, {
    eventId: getEventId(),
    exhibitionId: itemId,
    attendeeId: me.Id,
    enableRecording: false,
    roomSid,
    tenantAlias: getAppConfiguration()?.TenantAlias,
  });
  // The first read comes at once and each later one after a pause: ten reads with nine pauses of
  // 1000 ms, so about nine seconds plus the requests themselves.
  for (let polls = 0; polls < POLLS; polls++) {
    if (polls > 0) await delay(POLL_PAUSE_MS);
    cancelled.throwIfAborted();
    const row = await meetings.get(keys);
    // The status alone proves nothing, as this side has written 'accepted' itself. A missing row
    // or an empty token just leads to the next read.
    if (row?.Status === 'accepted' && row.AttendeeRoomToken) return row.AttendeeRoomToken;
  }
  throw new Error('failed to retrieve exhibition meeting room token');
}

/** How cloud rows introduce an attendee to exhibitors. */
const getAttendeeData = (attendee: UserDetails) =>
  JSON.stringify({
    displayName: nameOf(attendee),
    organization: attendee.Organization,
    position: attendee.Position,
    photoUri: attendee.PhotoUri,
  });

const acceptedBy = (me: UserDetails) => ({
  ExhibitorId: '',
  Status: 'accepted',
  AttendeeFirstName: me.FirstName ?? '',
  AttendeeLastName: me.LastName ?? '',
  AttendeeRoomToken: '',
  ExhibitorFirstName: '',
  ExhibitorLastName: '',
  ExhibitorRoomToken: '',
  Type: 'video',
  AttendeeData: getAttendeeData(me),
});
