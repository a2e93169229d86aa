import { computed, signal } from '@preact/signals';
import { recall, recallList, remember } from '../../core/remember';
import { currentTimeIsAfter, currentTimeIsBetween } from '../../core/time/DateHelper';
import { instantOf } from '../../core/time/wallClock';
import type { MeetingHubConnection } from '../../data/records/meetings';
import {
  connections,
  getConnectionByConnectionId,
  hasAcceptedMeeting,
  isAccepted,
} from '../meetingHub/MeetingHubHelper';
import { changeScheduledMeeting } from './changeScheduledMeeting';
import { type Attendance, BOTH_CAME, isOtherThere, onJoin, type Start, startOf } from './startRules';

/**
 * The start of meetings on which two attendees have agreed. Whoever presses Join first waits; when the other presses it
 * too, the platform's record says so, and both enter the room that is named by their connection. Each goes by the
 * record alone, wherever they have pressed Join. What the organiser has arranged is `checkScheduledMeetings`' concern.
 */

const ATTENDANCE = 'joinedScheduleMeeting';
const attendance = signal(recall<Attendance>(ATTENDANCE));
/** The meeting in which the attendee has pressed Join since the app was opened. */
const joined = signal<string | null>(null);

/** The same two may agree on another one, and the platform may write its time in another way. */
const nameOf = ({ connectionId, scheduledMeetingDateTime }: MeetingHubConnection) =>
  `${connectionId} ${instantOf(scheduledMeetingDateTime)}`;

/** Starts that the attendee has put aside. When somebody comes, there is something new to say. */
const ASIDE = 'startsPutAside';
const aside = signal(recallList<string>(ASIDE));

const stateOf = (meeting: MeetingHubConnection) => `${nameOf(meeting)} ${meeting.scheduledMeetingLiveStatus}`;

export const isPutAside = (meeting: MeetingHubConnection) => aside.value.includes(stateOf(meeting));

export function putAside(meeting: MeetingHubConnection, isAside = true) {
  const others = aside.peek().filter((state) => state !== stateOf(meeting));
  aside.value = isAside ? [...others, stateOf(meeting)] : others;
  remember(ASIDE, JSON.stringify(aside.value));
}

/** A device on which the attendee waits, or is in the room, says so to their others in every such period. */
export const TELL_AGAIN_MS = 10_000;
/** After this silence it sleeps, or is away. */
const SILENCE_MS = 25_000;
/** The meeting in which they are on another device: nothing is asked about it here. */
const elsewhere = signal<string | null>(null);
let silence: ReturnType<typeof setTimeout> | undefined;

/** They can be joined from the attendee's own agenda and the other one's page, whatever has become of their start. */
export const currentMeetings = computed(() => connections.value.filter(isRunning));

const isRunning = (connection: MeetingHubConnection) =>
  isAccepted(connection) &&
  hasAcceptedMeeting(connection) &&
  currentTimeIsBetween(connection.scheduledMeetingDateTime, connection.scheduledMeetingEndDateTime);

/** On which the two have agreed, and which isn't over. */
export const hasMeetingAhead = (connection: MeetingHubConnection) =>
  hasAcceptedMeeting(connection) && !currentTimeIsAfter(connection.scheduledMeetingEndDateTime);

export const startOfMeeting = (meeting: MeetingHubConnection) =>
  startOf(meeting, attendanceAt(meeting), joined.value === nameOf(meeting));

/** The meeting that the attendee is asked into, waits in, or is about to enter. */
export const startingMeeting = computed(() => {
  const those = (...starts: Start[]) => currentMeetings.value.filter((one) => starts.includes(startOfMeeting(one)));
  return (
    those('awaited', 'entering')[0] ??
    those('announced').find((one) => !isPutAside(one) && elsewhere.value !== nameOf(one))
  );
});

/** Throws when the platform didn't take it. */
export async function joinScheduledMeeting(connectionId: string) {
  const meeting = getConnectionByConnectionId(connectionId);
  if (!meeting) throw new Error('The meeting is gone');
  putAside(meeting, false);
  const change = onJoin(meeting, attendanceAt(meeting));
  if (change) await changeScheduledMeeting({ ...meeting, ...change }, 'ScheduledMeetingChanged');
  note(meeting, 'waited');
  joined.value = nameOf(meeting);
}

/** The other one has pressed Join as well. In the same second each may have taken themselves for the first. */
export async function onOtherJoined({ connectionId }: MeetingHubConnection) {
  const meeting = currentMeetings.peek().find((current) => current.connectionId === connectionId);
  if (!meeting || startOfMeeting(meeting) !== 'awaited') return;
  await changeScheduledMeeting({ ...meeting, ...BOTH_CAME }, 'ScheduledMeetingChanged');
}

/** Another device of the attendee tells where they are. */
export function noteElsewhere(connectionId: string, hasEntered: boolean) {
  const meeting = getConnectionByConnectionId(connectionId);
  if (!meeting) return;
  note(meeting, hasEntered ? 'entered' : 'waited');
  elsewhere.value = nameOf(meeting);
  clearTimeout(silence);
  silence = setTimeout(() => {
    elsewhere.value = null;
  }, SILENCE_MS);
}

/** The meeting's room opens. If it doesn't, the attendee is asked again. */
export function stopWaiting() {
  joined.value = null;
}

/** The attendee is in its room. */
export const enterMeeting = (meeting: MeetingHubConnection) => note(meeting, 'entered');

export const isOtherWaiting = (meeting: MeetingHubConnection) => isOtherThere(meeting, attendanceAt(meeting));

function attendanceAt({ connectionId, scheduledMeetingDateTime }: MeetingHubConnection) {
  const own = attendance.value;
  return own?.connectionId === connectionId && instantOf(own.start) === instantOf(scheduledMeetingDateTime)
    ? own
    : undefined;
}

function note({ connectionId, scheduledMeetingDateTime }: MeetingHubConnection, step: Attendance['step']) {
  const own: Attendance = { connectionId, start: scheduledMeetingDateTime ?? '', step };
  attendance.value = own;
  remember(ATTENDANCE, JSON.stringify(own));
}
