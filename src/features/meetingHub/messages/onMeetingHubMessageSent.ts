import { getMyContactId } from '../../../core/attendee';
import { logFailure } from '../../../core/log';
import type { MeetingHubSummary } from '../../../subjects/chat/ChatSettings';
import { sendCallMessage } from '../call/sendCallMessage';

/** The message lies in the chat of the two. Where the other one hasn't opened it, a notice tells them. */
export function onMeetingHubMessageSent(message: MeetingHubSummary) {
  const { otherContactId } = message;
  if (!otherContactId) return;
  const news = { ...message, toContactId: otherContactId, fromContactId: getMyContactId() };
  sendCallMessage('MeetingHubMessage', otherContactId, news).catch((error) =>
    logFailure('Telling of a message', error),
  );
}
