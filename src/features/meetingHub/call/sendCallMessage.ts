import { getUserDetails } from '../../../core/attendee';
import type { CallNews } from '../../../core/hub/hubEvents';
import { send } from '../../../core/hub/VirtualAttendeeConnectionHelper';
import { pushToContact } from '../../../subjects/meetingHub/pushToContact';

/** Tells another attendee something about a call or a chat. Throws when the platform can't be known to have it. */
export async function sendCallMessage(type: CallNews, contactId: string, data: object) {
  pushToContact(type, contactId);
  await send('meetingHubCallMessage', {
    type,
    groupId: `meetingHubCall_${contactId}`,
    data: JSON.stringify(data),
    contactToken: getUserDetails()?.ContactToken ?? '',
  });
}
