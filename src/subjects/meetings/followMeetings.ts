import { computed, effect, untracked } from '@preact/signals';
import { getAppConfiguration, getMessage } from '../../core/app';
import { getUserDetails } from '../../core/attendee';
import { getEventId } from '../../core/event';
import { follow } from '../../core/hub/VirtualAttendeeConnectionHelper';
import { serverNow } from '../../core/time/now';
import { MINUTE_MS } from '../../core/time/wallClock';
import { getAttendeeList } from '../../data/attendeeList';
import type { Meeting } from '../../data/records/meetings';
import { lockOf } from '../../navigation/entries/locks';
import { toContact } from '../contacts/contacts';
import { showPersonNotice, takeBackNotice } from '../personNotices/PersonNotice';
import { type Diary, diaryOf } from './diary';
import {
  canJoinMeeting,
  getHandledPreScheduledMeetingIds,
  joinMeeting,
  storeHandledPreScheduledMeetingId,
} from './PreScheduledMeetingHelper';

const getComponent = () => getAppConfiguration()?.MobileAppComponents.find(({ Type }) => Type === 'Meetings');

const minute = computed(() => Math.floor(serverNow() / MINUTE_MS));

/**
 * From the sign-in on: keeps the attendee's diary on the device, and tells them, once on each device, that a meeting
 * starts which the organiser has arranged. Exhibitors sit at their stands and aren't told.
 */
export function followMeetings() {
  const component = getComponent();
  const attendee = getUserDetails();
  if (!component || lockOf(component, attendee) !== 'open') return;
  const diary = diaryOf(component.Id);
  // Nobody says when a diary changes, and the attendee may never open it.
  const isAnnounced = !attendee?.Exhibitor;
  follow({ groupId: getEventId(), catchUp: () => (isAnnounced || !diary.isFresh) && diary.load() });
  if (isAnnounced) announceMeetings(diary);
  return diary.readHeld();
}

function announceMeetings(diary: Diary) {
  effect(() => {
    minute.value;
    const { records } = diary;
    untracked(() => checkScheduledMeetings(records));
  });
}

let announced: string | undefined;

async function checkScheduledMeetings(meetings: readonly Meeting[]) {
  const running = meetings.filter((meeting) => meeting.ContactId && canJoinMeeting(meeting));
  if (announced && !running.some(({ Id }) => Id === announced)) takeBackNotice(announced);
  const handled = getHandledPreScheduledMeetingIds();
  const attendees = await getAttendeeList();
  const unhandled = running.filter(({ Id }) => !handled.includes(Id));
  const next = unhandled.find(({ ContactId }) => attendees.has(ContactId ?? ''));
  const party = attendees.get(next?.ContactId ?? '');
  if (next && party) showScheduledMeetingLiveMessage(next, toContact(party));
}

function showScheduledMeetingLiveMessage(meeting: Meeting, person: ReturnType<typeof toContact>) {
  announced = meeting.Id;
  showPersonNotice({
    id: meeting.Id,
    title: getMessage('MeetingStartingNow', 'Meeting Starting Now'),
    headerIconClass: 'fas fa-user',
    person,
    hideCloseButton: true,
    answers: [
      {
        text: getMessage('Join', 'Join'),
        look: 'major',
        onTap() {
          joinMeeting(meeting);
        },
      },
      { text: getMessage('Ignore', 'Ignore'), look: 'minor', onTap() {} },
    ],
  });
  storeHandledPreScheduledMeetingId(meeting.Id);
}
