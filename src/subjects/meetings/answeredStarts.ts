import { signal } from '@preact/signals';
import { hearOwnDevices, sendToOwnDevices } from '../../core/hub/ownDevices';
import { whenConnected } from '../../core/hub/VirtualAttendeeConnectionHelper';
import { textOf } from '../../core/outsideData';
import { recallList, remember } from '../../core/remember';

/** Which starts of arranged meetings the attendee knows of. The platform doesn't keep that. */

const HANDLED = 'handledPreScheduledMeetingIds';

/** Those that have been announced or joined on this device. They are not announced any more. */
export const getHandledPreScheduledMeetingIds = () => recallList<string>(HANDLED);

export function storeHandledPreScheduledMeetingId(meetingId: string) {
  remember(HANDLED, JSON.stringify([...new Set([...getHandledPreScheduledMeetingIds(), meetingId])]));
}

const answered = signal<readonly string[]>([]);

/** Whether the attendee has joined it or doesn't want to, here or on another device, since the app was opened. */
export const isAnswered = (meetingId: string) => answered.value.includes(meetingId);

export function answerStart(meetingId: string) {
  noteAnswer(meetingId);
  whenConnected(() => sendToOwnDevices('MeetingStartAnswered', { meetingId }));
}

export const followAnswers = () =>
  hearOwnDevices('MeetingStartAnswered', ({ meetingId }) => noteAnswer(textOf(meetingId)));

function noteAnswer(meetingId: string) {
  storeHandledPreScheduledMeetingId(meetingId);
  answered.value = [...answered.peek(), meetingId];
}
