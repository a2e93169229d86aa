import { getMyContactId } from '../../../core/attendee';
import { follow } from '../../../core/hub/VirtualAttendeeConnectionHelper';
import { logFailure } from '../../../core/log';
import { membersOf, textOf } from '../../../core/outsideData';
import type { MeetingHubConnection } from '../../../data/records/meetings';
import { sendCallMessage } from '../../../subjects/meetingHub/sendCallMessage';
import { noteElsewhere } from '../../../subjects/meetings/scheduledMeetings';

/**
 * The record of a meeting says that somebody waits, but not who. So the attendee's devices tell each other, as they do
 * when one of them has answered a call.
 */

export const followOtherDevices = () =>
  follow({
    on: {
      meetingHubCallMessage({ Data }) {
        const { fromContactId, roomId, hasEntered } = membersOf(Data);
        if (fromContactId === getMyContactId() && typeof hasEntered === 'boolean')
          noteElsewhere(textOf(roomId), hasEntered);
      },
    },
  });

export function tellOtherDevices({ connectionId: roomId }: MeetingHubConnection, hasEntered: boolean) {
  const me = getMyContactId();
  const answered = { fromContactId: me, toContactId: me, type: 'CallDeclined', roomId, hasEntered };
  sendCallMessage('CallDeclined', me, answered).catch((error) => logFailure('Telling other devices', error));
}
