import { useEffect } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { secondsUntil } from '../../../core/time/now';
import { getServerInstant } from '../../../core/time/TimeProvider';
import type { Person } from '../../../data/records/people';
import { showPersonNotice, takeBackNotice } from '../../../subjects/personNotices/PersonNotice';
import { unfocusLiveChat } from '../unfocusLiveChat';
import { acceptCall, declineCall, RINGING_MS } from './CallSession';
import type { Call } from './callRules';

/** Of several calls from the same person only the latest can be answered. */
const idOf = (contactId: string) => `call_${contactId}`;

export const stopRinging = (contactId: string) => takeBackNotice(idOf(contactId));

/** Rings until it is answered, here or on another device, or until the caller has given up. */
export function showCallRequest(call: Call, request: Readonly<Record<string, unknown>>, person: Person) {
  unfocusLiveChat();
  const ends = getServerInstant() + RINGING_MS;
  showPersonNotice(idOf(call.contactId), () => ({
    title: call.isChat
      ? getMessage('LiveChatRequested', 'Live Chat Requested')
      : getMessage('CallRequested', 'Call Requested'),
    headerIconClass: 'fas fa-phone-alt',
    person,
    hideCloseButton: true,
    urgent: true,
    answers: [
      { text: getMessage('Decline', 'Decline'), look: 'hangUp', onTap: () => declineCall(call) },
      {
        text: <AcceptLabel key={call.roomId} contactId={call.contactId} ends={ends} />,
        look: 'pickUp',
        onTap() {
          acceptCall(call, request); // The notice doesn't wait for the network.
        },
      },
    ],
  }));
}

function AcceptLabel({ contactId, ends }: { contactId: string; ends: number }) {
  const seconds = secondsUntil(ends);
  const isOver = seconds < 0;
  useEffect(() => {
    if (isOver) stopRinging(contactId);
  }, [isOver]);
  return (
    <span>
      {getMessage('Accept', 'Accept')} ({Math.max(seconds, 0)})
    </span>
  );
}
