import { getMyContactId } from '../../../core/attendee';
import { follow } from '../../../core/hub/VirtualAttendeeConnectionHelper';
import { logFailure } from '../../../core/log';
import { membersOf, textOf } from '../../../core/outsideData';
import type { MeetingHubConnection } from '../../../data/records/meetings';
import { sendCallMessage } from '../../../subjects/meetingHub/sendCallMessage';
import { noteElsewhere } from '../../../subjects/meetings/scheduledMeetings';

/**
 * The record of a meeting says that somebody waits, but not who. So the device on which the attendee waits, or is in the
 * room, tells their others, again and again: they ask nothing meanwhile, also when they are opened later.
 */

const TYPE = 'ScheduledMeetingAttended';

export const followOtherDevices = () =>
  follow({
    on: {
      meetingHubCallMessage({ Type, Data }) {
        const { fromContactId, roomId, hasEntered } = membersOf(Data);
        if (Type === TYPE && fromContactId === getMyContactId()) noteElsewhere(textOf(roomId), hasEntered === true);
      },
    },
  });

export async function tellOtherDevices({ connectionId: roomId }: MeetingHubConnection, hasEntered: boolean) {
  const me = getMyContactId();
  try {
    await sendCallMessage(TYPE, me, { fromContactId: me, toContactId: me, type: TYPE, roomId, hasEntered });
  } catch (error) {
    logFailure('Telling other devices', error);
  }
}
