import { effect, untracked } from '@preact/signals';
import { getMessage } from '../../../core/app';
import { dnd } from '../../../core/attendee';
import { carryOut } from '../../../core/waiting/duties';
import { repeat } from '../../../core/waiting/repeat';
import { underBriefMask } from '../../../core/waiting/underMask';
import type { MeetingHubConnection } from '../../../data/records/meetings';
import { findContact } from '../../../subjects/contacts/contacts';
import { getOtherContactId, sendConnectionMessage } from '../../../subjects/meetingHub/MeetingHubHelper';
import { changeScheduledMeeting } from '../../../subjects/meetings/changeScheduledMeeting';
import {
  enterMeeting,
  joinScheduledMeeting,
  startingMeeting,
  startOfMeeting,
} from '../../../subjects/meetings/scheduledMeetings';
import { showPersonNotice, takeBackNotice } from '../../../subjects/personNotices/PersonNotice';
import { happen } from '../call/CallSession';
import { unfocusLiveChat } from '../unfocusLiveChat';

/** The other one may not have heard that somebody waits for them. */
const TELL_AGAIN_MS = 10_000;

const current = (start: ReturnType<typeof startOfMeeting>) => {
  const meeting = startingMeeting.value;
  return meeting && startOfMeeting(meeting) === start ? meeting : undefined;
};

/** From the sign-in on: announces each meeting that two attendees have agreed on, and takes them into its room. */
export function followStartingMeetings() {
  effect(followNotice());
  carryOut({
    while: () => current('awaited') !== undefined,
    run: () =>
      repeat('Telling that somebody waits', TELL_AGAIN_MS, async () => {
        const meeting = startingMeeting.peek();
        if (meeting) await sendConnectionMessage(meeting, 'ScheduledMeetingChanged');
      }),
  });
  carryOut({
    while: () => current('entering') !== undefined,
    run() {
      const meeting = startingMeeting.peek();
      if (!meeting) return;
      enterMeeting(meeting);
      const call = { contactId: getOtherContactId(meeting), roomId: meeting.connectionId };
      happen({ is: 'accepted', call: { ...call, isChat: false, audioOnly: false } });
    },
  });
}

/** "Meeting Starting Now", for as long as the meeting runs without the attendee. */
function followNotice() {
  let shown: string | undefined;
  return () => {
    const waitedIn = current('awaited');
    const meeting = waitedIn ?? (dnd() ? undefined : current('announced'));
    untracked(() => {
      const isNew = shown !== meeting?.connectionId;
      if (shown && isNew) takeBackNotice(shown);
      shown = meeting?.connectionId;
      if (meeting && isNew) unfocusLiveChat();
      if (meeting) showStart(meeting, waitedIn !== undefined);
    });
  };
}

async function showStart(meeting: MeetingHubConnection, isWaiting: boolean) {
  const other = await findContact(getOtherContactId(meeting));
  const start = isWaiting ? 'awaited' : 'announced';
  if (!other || startingMeeting.peek()?.connectionId !== meeting.connectionId || startOfMeeting(meeting) !== start)
    return;
  showPersonNotice(meeting.connectionId, () => ({
    title: getMessage('MeetingStartingNow', 'Meeting Starting Now'),
    headerIconClass: 'fas fa-user',
    person: other,
    hideCloseButton: true,
    children: isWaiting && (
      <p id="joinMeetingHubScheduledWaitingPanel">
        {getMessage('WaitingFor', 'Waiting for')} <bdi>{other.FirstName}</bdi>
      </p>
    ),
    answers: isWaiting ? [cancel(meeting)] : [join(meeting), cancel(meeting)],
  }));
}

const join = ({ connectionId }: MeetingHubConnection) =>
  ({
    text: getMessage('Join', 'Join'),
    look: 'major',
    onTap: () => attempt(() => joinScheduledMeeting(connectionId)),
  }) as const;

const cancel = (meeting: MeetingHubConnection) =>
  ({
    text: getMessage('CancelMeeting', 'Cancel Meeting'),
    look: 'minor',
    onTap: () =>
      attempt(() =>
        changeScheduledMeeting(
          { ...meeting, scheduledMeetingStatus: 'Cancelled', scheduledMeetingLiveStatus: 'Cancelled' },
          'ScheduledMeetingChanged',
        ),
      ),
  }) as const;

/** The notice stays: it follows what becomes of the meeting. */
async function attempt(work: () => Promise<unknown>) {
  await underBriefMask(work, {
    what: 'Joining a meeting',
    text: getMessage('UnableToRequestMeeting', 'Unable to request Meeting'),
  });
  return false;
}
