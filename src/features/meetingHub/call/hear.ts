import { dnd, getMyContactId } from '../../../core/attendee';
import { QuenvoEnabled } from '../../../core/event';
import { membersOf, textOf } from '../../../core/outsideData';
import { findContact } from '../../../subjects/contacts/contacts';
import { canCall, getConnectionByContactId } from '../../../subjects/meetingHub/MeetingHubHelper';
import { showMessage } from '../messages/MessageNotice';
import { showCallRequest, stopRinging } from './CallNotice';
import { current, happen } from './CallSession';

type Sent = Readonly<Record<string, unknown>>;

/** Other attendees call, answer and write. */
export function hear(type: string, sent: unknown) {
  const data = membersOf(sent);
  const from = textOf(data.fromContactId);
  const to = textOf(data.toContactId);
  const roomId = textOf(data.roomId);
  switch (type) {
    case 'VideoCallRequested':
    case 'InMeetingVideoCallRequested':
      return QuenvoEnabled() && onRequest(data);
    case 'LiveChatRequested':
      return onRequest(data);
    case 'CallAccepted':
    case 'InMeetingVideoCallAccepted':
      // It repeats the request, which this attendee has sent.
      happen({ is: 'heardAccepted', contactId: to, roomId });
      // Their own call may still be ringing here.
      if (current.peek()?.contactId === to) stopRinging(to);
      return;
    case 'CallDeclined':
      if (from === getMyContactId()) return stopRinging(textOf(data.callerContactId));
      return happen({ is: 'heardDeclined', contactId: from });
    case 'CallEnded':
    case 'InMeetingVideoCallEnded':
      return happen({ is: 'heardEnded', contactId: from, roomId });
    case 'MeetingHubMessage':
      return onMessage(data);
  }
}

async function onRequest(request: Sent) {
  const caller = await findSender(request);
  const roomId = textOf(request.roomId);
  if (!caller || !roomId) return;
  const isChat = request.type === 'LiveChatRequested';
  showCallRequest({ contactId: caller.Id, roomId, isChat, audioOnly: request.audioOnly === true }, request, caller);
}

async function onMessage(message: Sent) {
  const sender = await findSender(message);
  if (sender) showMessage(sender, textOf(message.message));
}

/** Nobody, where the attendee is not to be disturbed, or not by them. */
async function findSender({ fromContactId, toContactId }: Sent) {
  const from = textOf(fromContactId);
  const isForMe = toContactId === getMyContactId() && from !== toContactId;
  if (!isForMe || dnd() || !canCall(getConnectionByContactId(from))) return undefined;
  return findContact(from);
}
