import { computed, signal } from '@preact/signals';
import { recall, remember } from '../../core/remember';
import { currentTimeIsBetween } from '../../core/time/DateHelper';
import type { MeetingHubConnection } from '../../data/records/meetings';
import { connections, getConnectionByConnectionId } from '../meetingHub/MeetingHubHelper';
import { changeScheduledMeeting } from './changeScheduledMeeting';
import { type Attendance, BOTH_CAME, onJoin, startOf } from './startRules';

/**
 * The start of meetings on which two attendees have agreed. Whoever presses Join first waits; when the other presses it
 * too, the platform's record says so, and both enter the room that is named by their connection. Each goes by the
 * record alone, wherever they have pressed Join.
 */

const ATTENDANCE = 'joinedScheduleMeeting';
const attendance = signal(recall<Attendance>(ATTENDANCE));
/** The connection in whose meeting the attendee has pressed Join since the app was opened. */
const joined = signal<string | null>(null);

/** They can be joined from the attendee's own agenda, whatever has become of their start. */
export const currentMeetings = computed(() => connections.value.filter(isRunning));

function isRunning(connection: MeetingHubConnection) {
  const { connectionStatus, scheduledMeetingStatus, scheduledMeetingDateTime, scheduledMeetingEndDateTime } =
    connection;
  const isAgreed = connectionStatus === 'Accepted' && scheduledMeetingStatus === 'Accepted';
  return isAgreed && currentTimeIsBetween(scheduledMeetingDateTime, scheduledMeetingEndDateTime);
}

export function startOfMeeting(meeting: MeetingHubConnection) {
  const own = attendanceAt(meeting);
  return startOf(meeting, own, own !== undefined && joined.value === meeting.connectionId);
}

/** The meeting that the attendee is asked into, waits in, or is about to enter. */
export const startingMeeting = computed(() => {
  const starting = currentMeetings.value.filter((meeting) => startOfMeeting(meeting) !== 'entered');
  return starting.find((meeting) => startOfMeeting(meeting) !== 'announced') ?? starting[0];
});

/** Throws when the platform didn't take it. */
export async function joinScheduledMeeting(connectionId: string) {
  const meeting = getConnectionByConnectionId(connectionId);
  if (!meeting) throw new Error('The meeting is gone');
  const change = onJoin(meeting, attendanceAt(meeting));
  if (change) await changeScheduledMeeting({ ...meeting, ...change }, 'ScheduledMeetingChanged');
  note(meeting, 'waited');
  joined.value = connectionId;
}

/** The other one has pressed Join as well. In the same second each may have taken themselves for the first. */
export async function onOtherJoined({ connectionId }: MeetingHubConnection) {
  const meeting = currentMeetings.peek().find((current) => current.connectionId === connectionId);
  if (!meeting || startOfMeeting(meeting) !== 'awaited') return;
  await changeScheduledMeeting({ ...meeting, ...BOTH_CAME }, 'ScheduledMeetingChanged');
}

/** The attendee is in its room. */
export function enterMeeting(meeting: MeetingHubConnection) {
  note(meeting, 'entered');
  joined.value = null;
}

function attendanceAt({ connectionId, scheduledMeetingDateTime }: MeetingHubConnection) {
  const own = attendance.value;
  return own?.connectionId === connectionId && own.start === scheduledMeetingDateTime ? own : undefined;
}

function note({ connectionId, scheduledMeetingDateTime }: MeetingHubConnection, step: Attendance['step']) {
  const own: Attendance = { connectionId, start: scheduledMeetingDateTime ?? '', step };
  attendance.value = own;
  remember(ATTENDANCE, JSON.stringify(own));
}
