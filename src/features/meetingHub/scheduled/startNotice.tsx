import { computed, effect, untracked } from '@preact/signals';
import { getMessage } from '../../../core/app';
import { dnd } from '../../../core/attendee';
import { hearOwnDevices, sendToOwnDevices } from '../../../core/hub/ownDevices';
import { textOf } from '../../../core/outsideData';
import { carryOut } from '../../../core/waiting/duties';
import { repeat } from '../../../core/waiting/repeat';
import { underBriefMask } from '../../../core/waiting/underMask';
import type { MeetingHubConnection, MeetingHubContact } from '../../../data/records/meetings';
import { tellRefusal } from '../../../data/tellRefusal';
import { findContact } from '../../../subjects/contacts/contacts';
import {
  connections,
  getOtherContactId,
  hasAcceptedMeeting,
  hasPendingMeeting,
  refreshConnections,
  sendConnectionMessage,
} from '../../../subjects/meetingHub/MeetingHubHelper';
import { askBeforeStarts } from '../../../subjects/meetings/askBeforeStarts';
import { changeScheduledMeeting } from '../../../subjects/meetings/changeScheduledMeeting';
import {
  currentMeetings,
  enterMeeting,
  isOtherWaiting,
  isPutAside,
  joinScheduledMeeting,
  noteElsewhere,
  putAside,
  startingMeeting,
  startOfMeeting,
  stopWaiting,
  TELL_AGAIN_MS,
} from '../../../subjects/meetings/scheduledMeetings';
import { isNoticeShown, type PersonNotice, showPersonNotice } from '../../../subjects/personNotices/PersonNotice';
import { getRoom } from '../../../subjects/rooms/TwilioRoomHelper';
import { current as currentCall, happen } from '../call/CallSession';
import { unfocusLiveChat } from '../unfocusLiveChat';
import { confirmEnd } from './agree';

const current = (start: ReturnType<typeof startOfMeeting>) => {
  const meeting = startingMeeting.value;
  return meeting && startOfMeeting(meeting) === start ? meeting : undefined;
};

/** Whether its room is open, or opens. */
const isJoining = ({ connectionId }: MeetingHubConnection) => currentCall.value?.roomId === connectionId;

/** The meeting of which "Meeting Starting Now" speaks. */
const asked = computed(() => {
  const meeting = current('awaited') ?? (dnd() ? undefined : current('announced'));
  return meeting && !isPutAside(meeting) && !isJoining(meeting) ? meeting : undefined;
});
const isAsked = ({ connectionId }: MeetingHubConnection) => asked.value?.connectionId === connectionId;

/** The meeting whose room the attendee is in. */
const attended = computed(() =>
  getRoom()?.phase.value === 'connected' ? currentMeetings.value.find(isJoining) : undefined,
);

/**
 * The record of a meeting says that somebody waits, but not who. So the device on which the attendee waits, or is in the
 * room, tells their others, again and again: they ask nothing meanwhile, also when they are opened later.
 */
const tellAttended = ({ connectionId }: MeetingHubConnection, hasEntered: boolean) =>
  sendToOwnDevices('ScheduledMeetingAttended', { connectionId, hasEntered });

const hasMeeting = (connection: MeetingHubConnection) =>
  hasPendingMeeting(connection) || hasAcceptedMeeting(connection);

const planOf = (connection: MeetingHubConnection) => ({
  start: connection.scheduledMeetingDateTime,
  end: connection.scheduledMeetingEndDateTime,
  isAgreed: hasAcceptedMeeting(connection),
});

/** From the sign-in on: announces each meeting that two attendees have agreed on, and takes them into its room. */
export function followStartingMeetings() {
  hearOwnDevices('ScheduledMeetingAttended', ({ connectionId, hasEntered }) =>
    noteElsewhere(textOf(connectionId), hasEntered === true),
  );
  askBeforeStarts(() => connections.value.filter(hasMeeting).map(planOf), refreshConnections);
  effect(() => {
    if (asked.value && !isNoticeShown(asked.value.connectionId)) untracked(showStart);
  });
  carryOut({
    while: () => current('awaited') !== undefined,
    run: () =>
      repeat('Telling that somebody waits', TELL_AGAIN_MS, async () => {
        const meeting = startingMeeting.peek();
        if (!meeting) return;
        // They may not have heard it.
        sendConnectionMessage(meeting, 'ScheduledMeetingChanged');
        await tellAttended(meeting, false);
      }),
  });
  carryOut({
    while: () => attended.value !== undefined,
    run() {
      const meeting = attended.peek();
      if (!meeting) return;
      enterMeeting(meeting);
      return repeat('Telling other devices', TELL_AGAIN_MS, () => tellAttended(meeting, true));
    },
  });
  carryOut({
    while: () => current('entering') !== undefined,
    run() {
      const meeting = startingMeeting.peek();
      if (!meeting) return;
      stopWaiting();
      const call = { contactId: getOtherContactId(meeting), roomId: meeting.connectionId };
      happen({ is: 'accepted', call: { ...call, isChat: false, audioOnly: false } });
    },
  });
}

async function showStart() {
  const meeting = asked.peek();
  const other = meeting && (await findContact(getOtherContactId(meeting)));
  if (!other) return;
  unfocusLiveChat();
  showPersonNotice(meeting.connectionId, () => (asked.value && isAsked(meeting) ? noticeOf(asked.value, other) : null));
}

function noticeOf(meeting: MeetingHubConnection, other: MeetingHubContact): PersonNotice {
  const isWaiting = startOfMeeting(meeting) === 'awaited';
  return {
    title: getMessage('MeetingStartingNow', 'Meeting Starting Now'),
    headerIconClass: 'fas fa-user',
    person: other,
    children: isWaiting ? (
      <p id="joinMeetingHubScheduledWaitingPanel">
        {getMessage('WaitingFor', 'Waiting for')} <bdi>{other.FirstName}</bdi>
      </p>
    ) : (
      isOtherWaiting(meeting) && (
        <p>
          <bdi>{other.FirstName}</bdi> {getMessage('IsWaitingForYou', 'is waiting for you')}
        </p>
      )
    ),
    answers: isWaiting ? [cancel(meeting, other)] : [join(meeting), cancel(meeting, other)],
    onClose: () => putAside(meeting),
  };
}

const join = ({ connectionId }: MeetingHubConnection) =>
  ({
    text: getMessage('Join', 'Join'),
    look: 'major',
    onTap: () => attempt(() => joinScheduledMeeting(connectionId)),
  }) as const;

const cancel = (meeting: MeetingHubConnection, other: MeetingHubContact) =>
  ({
    text: getMessage('CancelMeeting', 'Cancel Meeting'),
    look: 'minor',
    async onTap() {
      const cancelled = { scheduledMeetingStatus: 'Cancelled', scheduledMeetingLiveStatus: 'Cancelled' } as const;
      // When the other one comes, the two are in their room.
      if (!(await confirmEnd(meeting, other, 'cancel', () => isAsked(meeting)))) return false;
      return attempt(() => changeScheduledMeeting({ ...meeting, ...cancelled }, 'ScheduledMeetingChanged'));
    },
  }) as const;

/** The notice stays: it follows what becomes of the meeting. */
async function attempt(work: () => Promise<unknown>) {
  const text = getMessage('UnableToRequestMeeting', 'Unable to request Meeting');
  await underBriefMask(work).catch((failure) => tellRefusal({ what: 'Joining a meeting', text }, failure));
  return false;
}
