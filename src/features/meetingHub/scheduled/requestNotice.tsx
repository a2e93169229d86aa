/*
 * Shows a notice when the other attendee proposes, answers or calls off a meeting, or when a
 * connection with a meeting ahead is deleted. A message is sorted by type, then the other contact
 * is looked up, and the notice gets a function that works out its content from the latest saved
 * connection. Once that connection no longer matches the news, the function gives null instead of
 * content.
 */
import { getMessage } from '../../../core/app';
import { dnd } from '../../../core/attendee';
import type { ConnectionNews } from '../../../core/hub/hubEvents';
import type { MeetingHubConnection, MeetingHubContact } from '../../../data/records/meetings';
import { findContact } from '../../../subjects/contacts/contacts';
import {
  getConnectionByConnectionId,
  getOtherContactId,
  hasPendingMeeting,
} from '../../../subjects/meetingHub/MeetingHubHelper';
import {
  hasMeetingAhead,
  onOtherJoined,
  startingMeeting,
  startOfMeeting,
} from '../../../subjects/meetings/scheduledMeetings';
import { showPersonNotice } from '../../../subjects/personNotices/PersonNotice';
import { unfocusLiveChat } from '../unfocusLiveChat';
import { isUnchanged } from './agree';
import { Alternate, Answers } from './MeetingRequest';
import { getDateDisplay, getTimeDisplay } from './meetingTimes';

export function onConnectionMessage(type: ConnectionNews, connection: MeetingHubConnection) {
  if (type === 'MeetingHubScheduledMeetingUpdated') return showMeetingRequest(connection);
  // Without a meeting ahead, the end of a connection is nothing to tell here.
  if (type === 'ConnectionDeleted') return hasMeetingAhead(connection) && tellCancelled(connection);
  if (type !== 'ScheduledMeetingChanged') return;
  // Of these changes a cancellation alone gets a notice. The others are handled as the other
  // attendee joining.
  return connection.scheduledMeetingStatus === 'Cancelled' ? showMeetingRequest(connection) : onOtherJoined(connection);
}

/** The meeting went with the connection. Nothing else can become of it. */
function tellCancelled(connection: MeetingHubConnection) {
  const cancelled = { ...connection, scheduledMeetingStatus: 'Cancelled' } as const;
  // The usual lookup goes by the saved connection, which has been deleted. A fixed copy takes its
  // place, so the notice doesn't depend on finding it.
  return showMeetingRequest(cancelled, () => cancelled);
}

/**
 * Gives the saved record rather than the one from the message, as long as status and start agree.
 * Other fields may be newer there.
 */
const latestOf = (news: MeetingHubConnection) =>
  isUnchanged(news) ? getConnectionByConnectionId(news.connectionId) : undefined;

/** The other attendee has proposed a meeting, or answered. The notice goes when something else has become of it. */
async function showMeetingRequest(news: MeetingHubConnection, latest = () => latestOf(news)) {
  // Whoever waits for the other one hears that they won't come.
  const isSilent = dnd() && startOfMeeting(news) !== 'awaited';
  // A starting meeting is left out here, whatever the news about it.
  if (isSilent || startingMeeting.peek()?.connectionId === news.connectionId) return;
  const other = await findContact(getOtherContactId(news));
  if (!other) return;
  // Comes after the checks, so the chat keeps its focus when no notice follows.
  unfocusLiveChat();
  showPersonNotice(`meetingRequest_${news.connectionId}`, () => {
    // Read inside the function, not before it, so each call judges the meeting as it is then. If a
    // proposal for 10:30 has since been accepted, the status differs and the result is null.
    const connection = latest();
    if (!connection) return null;
    return {
      title: getMeetingRequestPopupTitle(connection) ?? '',
      headerIconClass: 'fas fa-calendar-alt',
      person: other,
      children: <News connection={connection} other={other} />,
    };
  });
}

function getMeetingRequestPopupTitle({ scheduledMeetingStatus }: MeetingHubConnection) {
  if (scheduledMeetingStatus === 'Declined') return getMessage('MeetingDeclined', 'Meeting Declined');
  if (scheduledMeetingStatus === 'Cancelled') return getMessage('MeetingCancelled', 'Meeting Cancelled');
  if (scheduledMeetingStatus === 'Accepted') return getMessage('MeetingAccepted', 'Meeting Accepted');
  // Both requesting statuses end up here, and so does any status not named above.
  return getMessage('MeetingRequest', 'Meeting Request');
}

function whatTheOtherDid({ scheduledMeetingStatus }: MeetingHubConnection) {
  switch (scheduledMeetingStatus) {
    case 'Declined':
      return getMessage('HasDeclinedAMeetingWithYou', 'has declined a meeting with you');
    case 'Cancelled':
      return getMessage('HasCancelledAMeetingWithYou', 'has cancelled a meeting with you');
    case 'Accepted':
      return getMessage('HasAcceptedAMeetingWithYou', 'has accepted a meeting with you');
    case 'FromContactRequesting':
    case 'ToContactRequesting':
      return getMessage('WouldLikeToMeetWithYou', 'would like to meet with you');
    // For any other status the sentence is left with just the name.
    default:
      return null;
  }
}

function News({ connection, other }: { connection: MeetingHubConnection; other: MeetingHubContact }) {
  // The connection comes from the latest lookup, so the heading and the reply controls go by the
  // saved status.
  const isPending = hasPendingMeeting(connection);
  return (
    <div class="meetingNews">
      <p>
        <bdi>{other.FirstName}</bdi> {whatTheOtherDid(connection)}
      </p>
      <h3 class="sectionTitle">
        {isPending
          ? getMessage('MeetingRequestDetails', 'Meeting Request Details')
          : getMessage('MeetingDetails', 'Meeting Details')}
      </h3>
      <p>
        {getDateDisplay(connection)}
        <br />
        {getTimeDisplay(connection)}
      </p>
      {isPending && (
        <>
          <Answers connection={connection} other={other} />
          <Alternate connection={connection} />
        </>
      )}
    </div>
  );
}
