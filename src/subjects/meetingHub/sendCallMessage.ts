import { getMyContactId, getUserDetails } from '../../core/attendee';
import type { CallNews } from '../../core/hub/hubEvents';
import { send } from '../../core/hub/VirtualAttendeeConnectionHelper';
import { logFailure } from '../../core/log';
import { pushToContact } from './pushToContact';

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

/** The attendee's other devices stop asking, for a call or for a visit to a room. They all hear it as "CallDeclined". */
export async function tellAnswered(
  { contactId, roomId }: { contactId: string; roomId: string },
  type: 'CallAccepted' | 'CallDeclined',
) {
  const me = getMyContactId();
  const answered = { fromContactId: me, toContactId: me, type, callerContactId: contactId, roomId };
  try {
    await sendCallMessage('CallDeclined', me, answered);
  } catch (error) {
    logFailure('Telling other devices', error);
  }
}
