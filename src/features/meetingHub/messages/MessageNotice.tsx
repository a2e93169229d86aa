import { getMessage } from '../../../core/app';
import { getMyContactId } from '../../../core/attendee';
import type { MeetingHubContact } from '../../../data/records/meetings';
import { ChatContainer, useChat } from '../../../subjects/chat/ChatContainer';
import { getMeetingId } from '../../../subjects/meetingHub/MeetingHubHelper';
import { showPersonNotice, takeBackNotice } from '../../../subjects/personNotices/PersonNotice';
import { isReadingMessagesOf } from '../person/openPages';
import { onMeetingHubMessageSent } from './onMeetingHubMessageSent';
import './MessageNotice.css';
import { unfocusLiveChat } from '../unfocusLiveChat';

/** The whole of a longer one stands in the chat. */
const LONGEST_MESSAGE = 2000;
const idOf = (contactId: string) => `message_${contactId}`;

/** What somebody has written, to be answered where the attendee is. */
export function showMessage(sender: MeetingHubContact, message: string) {
  if (isReadingMessagesOf(sender.Id)) return;
  unfocusLiveChat();
  showPersonNotice({
    id: idOf(sender.Id),
    title: getMessage('InstantMessage', 'Instant Message'),
    headerIconClass: 'fas fa-comment-alt-lines',
    person: sender,
    children: (
      <>
        <p class="instantMessage" dir="auto">
          {message.slice(0, LONGEST_MESSAGE).replaceAll('<br />', '\n')}
        </p>
        <ReplyBox contactId={sender.Id} />
      </>
    ),
  });
}

function ReplyBox({ contactId }: { contactId: string }) {
  const chat = useChat({
    chatRoomName: 'MeetingHubMessages',
    customGroupId: getMeetingId(getMyContactId(), contactId),
    context: 'MeetingHub',
    otherContactId: contactId,
    isMeetingHubPopup: true,
    onMeetingHubMessageSent(sent) {
      onMeetingHubMessageSent(sent);
      takeBackNotice(idOf(contactId));
    },
  });
  return (
    <div class="replyBox">
      <ChatContainer chat={chat} title={getMessage('InstantMessage', 'Instant Message')} hideMessages />
    </div>
  );
}
