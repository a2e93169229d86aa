import { computed, effect, untracked } from '@preact/signals';
import { dnd, getUserDetails } from '../../core/attendee';
import { getComponentsOf, getEventId } from '../../core/event';
import { follow } from '../../core/hub/VirtualAttendeeConnectionHelper';
import { logFailure } from '../../core/log';
import { currentTimeIsBetween } from '../../core/time/DateHelper';
import { serverNow } from '../../core/time/now';
import { MINUTE_MS } from '../../core/time/wallClock';
import { insist } from '../../core/waiting/insist';
import type { Meeting } from '../../data/records/meetings';
import { lockOf } from '../../navigation/entries/locks';
import { type Diary, diaryOf, isAgreed } from './diary';

/**
 * From the sign-in on: keeps the attendee's diary on the device, and tells them when a meeting starts that the organiser
 * has arranged. Exhibitors sit at their stands and aren't told.
 */
export function followMeetings() {
  const [component] = getComponentsOf('Meetings');
  const attendee = getUserDetails();
  if (!component || lockOf(component, attendee) !== 'open') return;
  const diary = diaryOf(component.Id);
  const isTold = !attendee?.Exhibitor;
  // Nobody says when a diary changes, and the attendee may never open it.
  follow({ groupId: getEventId(), catchUp: () => (isTold || !diary.isFresh) && diary.load() });
  if (isTold) followStarts(diary);
  return diary.readHeld();
}

const minute = computed(() => Math.floor(serverNow() / MINUTE_MS));

const isOn = (meeting: Meeting) =>
  isAgreed(meeting) && currentTimeIsBetween(meeting.StartDateTimeUtc, meeting.EndDateTimeUtc);

/** Looks at every full minute, and whenever the diary has changed. Do Not Disturb silences these starts, too. */
function followStarts(diary: Diary) {
  let wasAnyOn = false;
  effect(() => {
    minute.value;
    const { records } = diary;
    const running = dnd() ? [] : untracked(() => records.filter(isOn));
    // What has been announced is taken back when it is no longer on.
    if (running.length > 0 || wasAnyOn) announce(running).catch((error) => logFailure('Announcing a meeting', error));
    wasAnyOn = running.length > 0;
  });
}

const announce = async (running: readonly Meeting[]) =>
  (await insist(() => import('./checkScheduledMeetings'))).checkScheduledMeetings(running);
