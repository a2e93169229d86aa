import { computed, effect, signal, untracked } from '@preact/signals';
import { getMyContactId } from '../../core/attendee';
import { currentTimeIsBetween } from '../../core/time/DateHelper';
import type { MeetingHubConnection } from '../../data/records/meetings';
import { connections, getConnectionByConnectionId, getOtherContactId } from '../meetingHub/MeetingHubHelper';
import { changeScheduledMeeting } from './changeScheduledMeeting';
import { joinCall } from './joinCall';

/**
 * The start of meetings on which two attendees have agreed. Whoever presses Join first waits; when the other presses it
 * too, the platform's record says so, and both enter the room that is named by their connection. Each goes by the
 * record alone: it also brings them together when a message was lost on the way.
 */

/** The connection in whose meeting this attendee has pressed Join, and waits for the other one. */
export const awaited = signal<string | null>(null);

/** They can be joined from the attendee's own agenda, whatever has become of their start. */
export const currentMeetings = computed(() => connections.value.filter(isRunning));

function isRunning(connection: MeetingHubConnection) {
  const { connectionStatus, scheduledMeetingStatus, scheduledMeetingDateTime, scheduledMeetingEndDateTime } =
    connection;
  const isAgreed = connectionStatus === 'Accepted' && scheduledMeetingStatus === 'Accepted';
  return isAgreed && currentTimeIsBetween(scheduledMeetingDateTime, scheduledMeetingEndDateTime);
}

const hasBoth = ({ videoCallStatus }: MeetingHubConnection) => videoCallStatus === 'Accepted';
const hasOne = (connection: MeetingHubConnection) =>
  connection.scheduledMeetingLiveStatus === 'Waiting' && !hasBoth(connection);

/** The meeting that the attendee is asked into: they wait in it already, or it has begun without them. */
export const startingMeeting = computed(() => {
  const isWaitedIn = ({ connectionId }: MeetingHubConnection) => connectionId === awaited.value;
  const isAnnounced = (meeting: MeetingHubConnection) =>
    meeting.scheduledMeetingLiveStatus === 'None' || hasOne(meeting);
  return currentMeetings.value.find(isWaitedIn) ?? currentMeetings.value.find(isAnnounced);
});

/** While a Join is on its way to the platform, none of its consequences may overtake it. */
let joining: Promise<unknown> = Promise.resolve();

/** Throws when the platform didn't take it. */
export function joinScheduledMeeting(connectionId: string) {
  const meeting = getConnectionByConnectionId(connectionId);
  if (!meeting) throw new Error('The meeting is gone');
  joining = hasOne(meeting) || hasBoth(meeting) ? enter(meeting) : wait(meeting);
  return joining;
}

async function wait(meeting: MeetingHubConnection) {
  awaited.value = meeting.connectionId;
  try {
    await changeScheduledMeeting(
      { ...meeting, scheduledMeetingLiveStatus: 'Waiting', callStatus: 'None', videoCallStatus: 'None' },
      'ScheduledMeetingChanged',
    );
  } catch (error) {
    awaited.value = null;
    throw error;
  }
}

async function enter(meeting: MeetingHubConnection) {
  await changeScheduledMeeting(
    { ...meeting, callStatus: 'Accepted', videoCallStatus: 'Accepted', isVideoCall: true },
    'ScheduledMeetingChanged',
  );
  openMeetingRoom(meeting);
}

function openMeetingRoom(meeting: MeetingHubConnection) {
  awaited.value = null;
  joinCall({ roomId: meeting.connectionId, partnerId: getOtherContactId(meeting) });
}

/** From the sign-in on: whoever waits enters as soon as the other one does. */
export function followScheduledMeetings() {
  effect(() => {
    const meeting = currentMeetings.value.find(({ connectionId }) => connectionId === awaited.value);
    if (meeting && hasBoth(meeting)) untracked(() => openMeetingRoom(meeting));
  });
}

/** Both may have pressed Join in the same second. Then who once asked for the connection is the second one. */
export async function onScheduledMeetingChanged({ connectionId }: MeetingHubConnection) {
  await joining.catch(() => {});
  const meeting = getConnectionByConnectionId(connectionId);
  if (!meeting || awaited.peek() !== connectionId || meeting.fromContactId !== getMyContactId()) return;
  if (hasOne(meeting)) await enter(meeting);
}
