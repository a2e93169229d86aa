import { computed, effect, untracked } from '@preact/signals';
import { dnd, getUserDetails } from '../../core/attendee';
import { getComponentsOf, getEventId } from '../../core/event';
import { CatchUp } from '../../core/hub/CatchUp';
import { onToldByOwnDevices, ownDevices } from '../../core/hub/ownDevices';
import { follow } from '../../core/hub/VirtualAttendeeConnectionHelper';
import { logFailure } from '../../core/log';
import { currentTimeIsBetween } from '../../core/time/DateHelper';
import { serverNow } from '../../core/time/now';
import { MINUTE_MS } from '../../core/time/wallClock';
import { insist } from '../../core/waiting/insist';
import { whenBackInApp } from '../../core/waiting/whenBackInApp';
import { everyFewMinutes } from '../../core/waiting/whenBehind';
import { attendeeListRevision } from '../../data/attendeeList';
import type { Meeting } from '../../data/records/meetings';
import { lockOf } from '../../navigation/entries/locks';
import { tabpanel } from '../../navigation/Main';
import { followAnswers } from './answeredStarts';
import { askBeforeStarts } from './askBeforeStarts';
import { type Diary, diaryOf, isAgreed } from './diary';
import { renewShownAgenda } from './handleMyAgendas';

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
  // Nobody says when the organiser or another attendee changes a diary, and its attendee may never open it.
  const reading = new CatchUp(() => (isTold || !diary.isFresh) && diary.load());
  follow({ groupId: getEventId(), catchUp: () => reading.run() });
  // On screen it renews itself.
  const renewHidden = () => tabpanel.peek()?.active.peek()?.component.Id !== component.Id && reading.run();
  whenBackInApp(() => {
    renewShownAgenda();
    renewHidden();
  });
  follow({
    groupId: ownDevices(),
    on: onToldByOwnDevices(() => {
      renewShownAgenda();
      diary.outdate();
      return reading.run();
    }),
  });
  if (isTold) {
    followStarts(diary);
    everyFewMinutes(renewHidden, 3);
    askBeforeStarts(
      () => diary.records.filter(({ ContactId }) => ContactId).map(planOf),
      () => reading.run(),
    );
  }
  return diary.readHeld();
}

const planOf = (meeting: Meeting) => ({
  start: meeting.StartDateTimeUtc,
  end: meeting.EndDateTimeUtc,
  isAgreed: isAgreed(meeting),
});

const minute = computed(() => Math.floor(serverNow() / MINUTE_MS));

const isOn = (meeting: Meeting) =>
  isAgreed(meeting) && currentTimeIsBetween(meeting.StartDateTimeUtc, meeting.EndDateTimeUtc);

/**
 * Looks at every full minute, and whenever the diary has changed or the event knows of other people: on a first visit
 * they come last. Do Not Disturb silences these starts, too.
 */
function followStarts(diary: Diary) {
  followAnswers();
  const running = computed(() => {
    minute.value;
    const { records } = diary;
    return dnd() ? [] : untracked(() => records.filter(isOn));
  });
  effect(() => {
    attendeeListRevision();
    if (running.value.length === 0) return;
    insist(() => import('./checkScheduledMeetings'))
      .then(({ checkScheduledMeetings }) => checkScheduledMeetings(running))
      .catch((error) => logFailure('Announcing a meeting', error));
  });
}
