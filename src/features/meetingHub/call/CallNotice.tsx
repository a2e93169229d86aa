import { getMessage } from '../../../core/app';
import { secondsLeftHere } from '../../../core/time/now';
import type { Person } from '../../../data/records/people';
import { showPersonNotice } from '../../../subjects/personNotices/PersonNotice';
import { unfocusLiveChat } from '../unfocusLiveChat';
import { acceptCall, declineCall, isRinging, RINGING_MS } from './CallSession';
import type { Call } from './callRules';

/**
 * Rings until it is answered, here or on another device, or until the caller has given up. Of several calls from the same
 * person only the latest can be answered.
 */
export function showCallRequest(call: Call, request: Readonly<Record<string, unknown>>, person: Person) {
  const ends = Date.now() + RINGING_MS;
  unfocusLiveChat();
  showPersonNotice(`call_${call.contactId}`, () => {
    const seconds = secondsLeftHere(ends);
    if (seconds < 0 || !isRinging(call)) return null;
    return {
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
          text: `${getMessage('Accept', 'Accept')} (${seconds})`,
          look: 'pickUp',
          onTap() {
            acceptCall(call, request); // The notice doesn't wait for the network.
          },
        },
      ],
    };
  });
}
