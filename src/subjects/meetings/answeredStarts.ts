import { signal } from '@preact/signals';
import { tellOwnDevices } from '../../core/hub/ownDevices';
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

const START = 'MeetingStart';

export function answerStart(meetingId: string) {
  noteAnswer(meetingId);
  tellOwnDevices({ itemId: meetingId, itemType: START });
}

/** What another device of the attendee says. Answers false when it is about something else. */
export function hearAnswer({ ItemId, ItemType }: Readonly<Record<string, unknown>>) {
  if (ItemType !== START || typeof ItemId !== 'string') return false;
  noteAnswer(ItemId);
  return true;
}

function noteAnswer(meetingId: string) {
  storeHandledPreScheduledMeetingId(meetingId);
  answered.value = [...answered.peek(), meetingId];
}
