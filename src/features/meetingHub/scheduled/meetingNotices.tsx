/*
 * Turns news about meetings into notices about the other attendee. Connection messages update the
 * agendas and bring up a notice with the proposal or the answer, which offers ways to reply while
 * the meeting is pending. Separately, an effect follows startingMeeting and keeps one notice for
 * the meeting that starts now, with buttons to join or cancel. Both paths load the other contact
 * first, so they finish later than the message or change that set them off.
 */
import { effect, untracked } from '@preact/signals';
import { getMessage } from '../../../core/app';
import { dnd } from '../../../core/attendee';
import type { ConnectionNews } from '../../../core/hub/hubEvents';
import { underMask } from '../../../core/waiting/underMask';
import type { MeetingHubConnection, MeetingHubContact } from '../../../data/records/meetings';
import { getOtherContact } from '../../../subjects/contacts/contacts';
import { getOtherContactId, hasPendingMeeting } from '../../../subjects/meetingHub/MeetingHubHelper';
import { changeScheduledMeeting } from '../../../subjects/meetings/changeScheduledMeeting';
import { handleMyAgendas } from '../../../subjects/meetings/handleMyAgendas';
import {
  awaited,
  followScheduledMeetings,
  joinScheduledMeeting,
  onScheduledMeetingChanged,
  startingMeeting,
} from '../../../subjects/meetings/scheduledMeetings';
import { showPersonNotice, takeBackNotice } from '../../../subjects/personNotices/PersonNotice';
import { Alternate, Answers } from './MeetingRequest';
import { getDateDisplay, getTimeDisplay } from './meetingTimes';

export function onConnectionMessage(type: ConnectionNews, connection: MeetingHubConnection) {
  if (type === 'ScheduledMeetingChanged') onScheduledMeetingChanged(connection);
  // A 'ScheduledMeetingChanged' ends here: it is passed on above but brings up no request notice.
  if (type !== 'MeetingHubScheduledMeetingUpdated') return;
  // The agendas are handled before the notice and apart from it, so they also follow when the
  // attendee doesn't want to be disturbed.
  handleMyAgendas(connection);
  showMeetingRequest(connection);
}

/** The other attendee has proposed a meeting, or answered. */
async function showMeetingRequest(connection: MeetingHubConnection) {
  // A meeting that is just starting has its own notice, so a second one about the same connection
  // is left out.
  if (dnd() || startingMeeting.peek()?.connectionId === connection.connectionId) return;
  const other = await getOtherContact(getOtherContactId(connection));
  if (!other) return;
  // One id for each connection. The replies inside the notice use it to take the notice back.
  const id = `meetingRequest_${connection.connectionId}`;
  showPersonNotice({
    id,
    title: getMeetingRequestPopupTitle(connection) ?? '',
    headerIconClass: 'fas fa-calendar-alt',
    person: other,
    children: <News connection={connection} other={other} onAnswered={() => takeBackNotice(id)} />,
  });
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
    // Both sides read the same here: the sentence is about the other attendee, whichever side of
    // the connection they are on.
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
  // Decides both the heading and whether the reply controls appear. An accepted, declined or
  // cancelled meeting is there to be read.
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
          <Alternate connection={connection} onAnswered={onAnswered} />
        </>
      )}
    </div>
  );
}

/** "Meeting Starting Now", for as long as the meeting runs without the attendee. From the sign-in on. */
export function followStartingMeetings() {
  followScheduledMeetings();
  // The connection whose start notice was last asked for. It lives outside the effect so that the
  // next run knows what to take back.
  let shown: string | undefined;
  effect(() => {
    const meeting = startingMeeting.value;
    // True when the attendee has already joined and waits for the other one. Such a notice is
    // shown even under do not disturb.
    const isWaiting = meeting?.connectionId === awaited.value;
    const isSilent = dnd() && !isWaiting;
    // Signals read while notices are taken back or shown must not become dependencies, or they
    // would run this effect again.
    untracked(() => {
      // If 'a' is shown and 'b' starts, 'a' is taken back and 'b' is shown. If just the waiting
      // changes, the id stays the same and the notice is shown again with other content.
      if (shown && (isSilent || shown !== meeting?.connectionId)) takeBackNotice(shown);
      shown = isSilent ? undefined : meeting?.connectionId;
      if (meeting && !isSilent) showStart(meeting, isWaiting);
    });
  });
}

async function showStart(meeting: MeetingHubConnection, isWaiting: boolean) {
  const other = await getOtherContact(getOtherContactId(meeting));
  // Loading the contact takes time. If another meeting has become the starting one meanwhile, or
  // none is left, this notice would be out of date.
  if (!other || startingMeeting.peek()?.connectionId !== meeting.connectionId) return;
  const report = { what: 'Joining a meeting', text: getMessage('UnableToRequestMeeting', 'Unable to request Meeting') };
  /** The notice follows what has become of the meeting. */
  const attempt = (work: () => Promise<unknown>) => async () => {
    await underMask(work, report);
    return false;
  };
  const join = {
    text: getMessage('Join', 'Join'),
    look: 'major',
    onTap: attempt(() => joinScheduledMeeting(meeting.connectionId)),
  } as const;
  // Sets the live status as well as the status, unlike the ending of a meeting that hasn't
  // started.
  const cancel = {
    text: getMessage('CancelMeeting', 'Cancel Meeting'),
    look: 'minor',
    onTap: attempt(() =>
      changeScheduledMeeting(
        { ...meeting, scheduledMeetingStatus: 'Cancelled', scheduledMeetingLiveStatus: 'Cancelled' },
        'ScheduledMeetingChanged',
      ),
    ),
  } as const;
  // The id is the bare connection id, the same value that the effect remembers and takes back.
  // Request notices have a prefix, so the two kinds don't collide.
  showPersonNotice({
    id: meeting.connectionId,
    title: getMessage('MeetingStartingNow', 'Meeting Starting Now'),
    headerIconClass: 'fas fa-user',
    person: other,
    hideCloseButton: true,
    children: isWaiting && (
      <p id="joinMeetingHubScheduledWaitingPanel">
        {getMessage('WaitingFor', 'Waiting for')} <bdi>{other.FirstName}</bdi>
      </p>
    ),
    answers: isWaiting ? [cancel] : [join, cancel],
  });
}
