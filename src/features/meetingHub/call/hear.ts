import { dnd, getMyContactId } from '../../../core/attendee';
import { QuenvoEnabled } from '../../../core/event';
import { membersOf, textOf } from '../../../core/outsideData';
import { delay } from '../../../core/waiting/delay';
import { findContact } from '../../../subjects/contacts/contacts';
import { canCall, getConnectionByContactId } from '../../../subjects/meetingHub/MeetingHubHelper';
import { showMessage } from '../messages/MessageNotice';
import { showCallRequest } from './CallNotice';
import { happen, isRinging } from './CallSession';

/** After a time without a network, a call comes together with the word that it was given up. */
const OVERTAKEN_MS = 250;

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
      return happen({ is: 'heardAccepted', contactId: to, roomId });
    case 'CallDeclined':
      if (from === getMyContactId()) return onAnsweredElsewhere(data);
      return happen({ is: 'heardDeclined', contactId: from });
    case 'CallEnded':
    case 'CallGivenUp':
    case 'InMeetingVideoCallEnded':
      return happen({ is: 'heardEnded', contactId: from, roomId });
    case 'MeetingHubMessage':
      return onMessage(data);
  }
}

/** What the other device says is called "CallDeclined" whatever the answer was. */
function onAnsweredElsewhere({ type, callerContactId, roomId }: Sent) {
  const is = type === 'CallAccepted' ? 'acceptedElsewhere' : 'declined';
  happen({ is, contactId: textOf(callerContactId), roomId: textOf(roomId) });
}

async function onRequest(request: Sent) {
  const call = {
    contactId: textOf(request.fromContactId),
    roomId: textOf(request.roomId),
    isChat: request.type === 'LiveChatRequested',
    audioOnly: request.audioOnly === true,
  };
  if (!call.roomId) return;
  happen({ is: 'heardCalled', ...call });
  await delay(OVERTAKEN_MS);
  const caller = await findSender(request);
  if (caller && isRinging(call)) showCallRequest(call, request, caller);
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
