import { getMessage } from '../../../core/app';
import { dnd } from '../../../core/attendee';
import type { ConnectionNews } from '../../../core/hub/hubEvents';
import type { MeetingHubConnection, MeetingHubContact } from '../../../data/records/meetings';
import { findContact } from '../../../subjects/contacts/contacts';
import { getOtherContactId, hasPendingMeeting } from '../../../subjects/meetingHub/MeetingHubHelper';
import { handleMyAgendas } from '../../../subjects/meetings/handleMyAgendas';
import { onOtherJoined, startingMeeting } from '../../../subjects/meetings/scheduledMeetings';
import { showPersonNotice, takeBackNotice } from '../../../subjects/personNotices/PersonNotice';
import { unfocusLiveChat } from '../unfocusLiveChat';
import { Alternate, Answers } from './MeetingRequest';
import { getDateDisplay, getTimeDisplay } from './meetingTimes';

export function onConnectionMessage(type: ConnectionNews, connection: MeetingHubConnection) {
  if (type !== 'ScheduledMeetingChanged' && type !== 'MeetingHubScheduledMeetingUpdated') return;
  handleMyAgendas(connection);
  return type === 'ScheduledMeetingChanged' ? onOtherJoined(connection) : showMeetingRequest(connection);
}

/** The other attendee has proposed a meeting, or answered. */
async function showMeetingRequest(connection: MeetingHubConnection) {
  if (dnd() || startingMeeting.peek()?.connectionId === connection.connectionId) return;
  const other = await findContact(getOtherContactId(connection));
  if (!other) return;
  unfocusLiveChat();
  const id = `meetingRequest_${connection.connectionId}`;
  showPersonNotice(id, () => ({
    title: getMeetingRequestPopupTitle(connection) ?? '',
    headerIconClass: 'fas fa-calendar-alt',
    person: other,
    children: <News connection={connection} other={other} onAnswered={() => takeBackNotice(id)} />,
  }));
}

function getMeetingRequestPopupTitle({ scheduledMeetingStatus }: MeetingHubConnection) {
  if (scheduledMeetingStatus === 'Declined') return getMessage('MeetingDeclined', 'Meeting Declined');
  if (scheduledMeetingStatus === 'Cancelled') return getMessage('MeetingCancelled', 'Meeting Cancelled');
  if (scheduledMeetingStatus === 'Accepted') return getMessage('MeetingAccepted', 'Meeting Accepted');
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
    default:
      return null;
  }
}

interface NewsProps {
  connection: MeetingHubConnection;
  other: MeetingHubContact;
  onAnswered(): void;
}

function News({ connection, other, onAnswered }: NewsProps) {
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
          <Answers connection={connection} other={other} onAnswered={onAnswered} />
          <Alternate
            key={connection.requestedScheduledMeetingDateTime}
            connection={connection}
            onAnswered={onAnswered}
          />
        </>
      )}
    </div>
  );
}
