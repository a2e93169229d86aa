import { computed, effect, signal, untracked } from '@preact/signals';
import { getMessage } from '../../../core/app';
import { getMyContactId } from '../../../core/attendee';
import { follow, whenConnected } from '../../../core/hub/VirtualAttendeeConnectionHelper';
import { logFailure } from '../../../core/log';
import { guid } from '../../../core/random';
import { tellFailure } from '../../../core/waiting/underMask';
import { getMeetingId } from '../../../subjects/meetingHub/getMeetingId';
import { getConnectionByConnectionId, getConnectionByContactId } from '../../../subjects/meetingHub/MeetingHubHelper';
import { joinCall } from '../../../subjects/meetings/joinCall';
import { removeRoom } from '../../../subjects/rooms/TwilioRoomHelper';
import { showPerson } from '../person/openPages';
import { type Call, type CallEvent, callsAfter, isSame, NO_CALLS } from './callRules';
import { sendCallMessage } from './sendCallMessage';

/**
 * The attendee's one call or live chat with another attendee, wherever they are in the app. `callRules.ts` says what
 * becomes of it; this carries it out. Pages show `current`, and tell what the attendee does.
 */

/** Twenty seconds, and one more in which "No response" can be read. Both sides stop ringing by themselves. */
export const RINGING_MS = 21_000;
/** An acceptance that was given in the last second has to travel. */
const LATE_ANSWER_MS = 5000;

const calls = signal(NO_CALLS);
export const current = computed(() => calls.value.current);
/** The room of a call, or the name of a live chat, for as long as the attendee is in it. */
const entered = computed(() => {
  const { phase, roomId } = current.value ?? {};
  return phase === 'connected' || phase === 'left' ? roomId : undefined;
});
/** A full second of the device's clock, as the countdown follows it: "No response" would otherwise only flash up. */
export const ringingEnds = signal(0);

effect(() => {
  const call = current.value;
  return untracked(() => {
    if (call?.phase === 'ringing') return later({ is: 'rangOut' }, RINGING_MS);
    if (call?.phase === 'unanswered') return later({ is: 'gaveUp' }, LATE_ANSWER_MS);
  });
});

effect(() => (entered.value ? untracked(open) : undefined));

follow({ onClosing: () => happen({ is: 'closedApp' }) });

/** Rings at the other one's devices. */
export async function requestCall({ contactId, isChat, audioOnly }: Omit<Call, 'roomId'>) {
  chatPlace = undefined; // What an ended chat has left open is the attendee's to close.
  const call = { contactId, isChat, audioOnly, roomId: guid() };
  const { connectionStatus, connectionId } = getConnectionByContactId(contactId) ?? {};
  const type = isChat ? 'LiveChatRequested' : 'VideoCallRequested';
  ringingEnds.value = Math.floor((Date.now() + RINGING_MS) / 1000) * 1000;
  happen({ is: 'called', call });
  await tell(call, type, {
    fromContactId: getMyContactId(),
    toContactId: contactId,
    type,
    connectionStatus,
    connectionId,
    audioOnly,
    isVideoCall: !isChat,
    roomId: call.roomId,
  });
}

export const giveUp = () => happen({ is: 'gaveUp' });

/** What was opened for a live chat. It stays when the other one has ended the chat, which may still be read then. */
let chatPlace: ReturnType<typeof showPerson> | undefined;

export function hangUp() {
  happen({ is: 'hungUp' });
  chatPlace?.then((place) => place?.close());
  chatPlace = undefined;
}

/** What the caller has sent is sent back to them: so they know which call it is. */
export async function acceptCall(call: Call, request: Readonly<Record<string, unknown>>) {
  const { fromContactId, toContactId, type, audioOnly, isVideoCall, roomId, connectionId, connectionStatus } = request;
  const acceptance = type === 'InMeetingVideoCallRequested' ? 'InMeetingVideoCallAccepted' : 'CallAccepted';
  happen({ is: 'accepted', call });
  tellAnswered(call, 'CallAccepted');
  await tell(call, acceptance, {
    fromContactId,
    toContactId,
    type,
    audioOnly,
    isVideoCall,
    roomId,
    connectionId,
    connectionStatus,
    meetingId: getMeetingId(getMyContactId(), call.contactId),
  });
}

/** Whether a call that somebody asks for can still be answered here. Follows what becomes of it. */
export const isRinging = (call: Call) => calls.value.incoming.some((other) => isSame(other, call));

export function declineCall(call: Call) {
  happen({ is: 'declined', ...call });
  tellAnswered(call, 'CallDeclined');
  const declined = { fromContactId: getMyContactId(), toContactId: call.contactId, type: 'CallDeclined' };
  sendCallMessage('CallDeclined', call.contactId, declined).catch((error) => logFailure('Declining a call', error));
}

export function happen(event: CallEvent) {
  const { calls: next, over, givenUp } = callsAfter(calls.peek(), event);
  calls.value = next;
  if (over) tellEnded(over, 'CallEnded');
  // Other clients take an end for that of whichever call they are in.
  if (givenUp) tellEnded(givenUp, 'CallGivenUp');
}

function later(event: CallEvent, pause: number) {
  const timer = setTimeout(happen, pause, event);
  return () => clearTimeout(timer);
}

function open() {
  const call = current.peek();
  if (!call) return;
  const { contactId, roomId, isChat, audioOnly } = call;
  chatPlace = isChat ? showPerson(contactId, 'chat') : undefined;
  if (isChat) return;
  const room = joinCall({
    roomId,
    partnerId: contactId,
    audioOnly,
    // Whoever didn't get into the room of an agreed meeting can try again: the other one waits there.
    onHangupButtonTap: () =>
      room.room.peek() || !getConnectionByConnectionId(roomId) ? hangUp() : happen({ is: 'roomClosed' }),
    onOver: () => happen({ is: 'roomClosed' }),
  });
  let hadGuests = false;
  const stopWatching = effect(() => {
    const others = room.people.listed.value.length;
    hadGuests ||= others > 1;
    // One of two who is only gone may come back.
    if (others === 0 && (hadGuests || current.value?.phase === 'left')) untracked(hangUp);
  });
  return () => {
    stopWatching();
    removeRoom(room);
  };
}

/** Without the other one's knowledge there is no call. */
async function tell(call: Call, type: Parameters<typeof sendCallMessage>[0], data: object) {
  try {
    await sendCallMessage(type, call.contactId, data);
  } catch (error) {
    if (current.peek()?.roomId !== call.roomId) return;
    hangUp();
    tellFailure({ what: 'Calling', text: getMessage('UnableToMakeConnection', 'Unable to make Connection') }, error);
  }
}

/** However late: a call that found no network is sent as soon as there is one, and would ring. */
function tellEnded({ contactId, roomId }: Call, type: 'CallEnded' | 'CallGivenUp') {
  const ended = { fromContactId: getMyContactId(), toContactId: contactId, roomId };
  whenConnected(() => sendCallMessage(type, contactId, ended));
}

/** The attendee's other devices stop ringing. They hear it as "CallDeclined" whatever the answer was. */
function tellAnswered({ contactId, roomId }: Call, type: 'CallAccepted' | 'CallDeclined') {
  const me = getMyContactId();
  const answered = { fromContactId: me, toContactId: me, type, callerContactId: contactId, roomId };
  sendCallMessage('CallDeclined', me, answered).catch((error) => logFailure('Telling other devices', error));
}
