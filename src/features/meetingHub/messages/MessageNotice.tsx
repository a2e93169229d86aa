/*
 * Shows an arriving chat message as a notice about its sender, with the latest unanswered ones and
 * a box to reply in. The messages of all senders are gathered in one signal, and each notice draws
 * its own sender's share, so a further message turns up in a notice that already stands. Sending a
 * reply takes the notice back. What was gathered for it is dropped when that sender writes again.
 */
import { signal } from '@preact/signals';
import { getMessage } from '../../../core/app';
import { getMyContactId } from '../../../core/attendee';
import type { MeetingHubContact } from '../../../data/records/meetings';
import { ChatContainer, useChat } from '../../../subjects/chat/ChatContainer';
import { shownText } from '../../../subjects/chat/messageText';
import { getMeetingId } from '../../../subjects/meetingHub/getMeetingId';
import { isNoticeShown, showPersonNotice, takeBackNotice } from '../../../subjects/personNotices/PersonNotice';
import { isReadingMessagesOf } from '../person/openPages';
import { unfocusLiveChat } from '../unfocusLiveChat';
import { onMeetingHubMessageSent } from './onMeetingHubMessageSent';
import './MessageNotice.css';

/** The whole of a longer one stands in the chat. */
const LONGEST_MESSAGE = 2000;
/**
 * Counted for each sender, not for all of them together.
 */
const MOST_SHOWN = 3;

/** Many write three short messages rather than a long one. They stand together until the notice is gone. */
const unanswered = signal<readonly { contactId: string; text: string }[]>([]);

/**
 * Showing, checking and taking back have to use the same id. It holds the sender's id, so each
 * sender has a notice of their own.
 */
const idOf = (contactId: string) => `message_${contactId}`;

/** What somebody has written, to be answered where the attendee is. */
export function showMessage(sender: MeetingHubContact, message: string) {
  // Whoever has these messages open sees the new one there, so nothing is gathered either.
  if (isReadingMessagesOf(sender.Id)) return;
  const text = shownText(message.slice(0, LONGEST_MESSAGE));
  const isTheirs = ({ contactId }: { contactId: string }) => contactId === sender.Id;
  // Once the notice is gone, its messages count as dealt with, and the next one starts afresh.
  const theirs = isNoticeShown(idOf(sender.Id)) ? unanswered.peek().filter(isTheirs) : [];
  const others = unanswered.peek().filter((other) => !isTheirs(other));
  // The newest stay: with a, b and c standing, d leaves b, c and d. The messages of other senders
  // are carried over untouched.
  unanswered.value = [...others, ...[...theirs, { contactId: sender.Id, text }].slice(-MOST_SHOWN)];
  unfocusLiveChat();
  showPersonNotice(idOf(sender.Id), () => ({
    title: getMessage('InstantMessage', 'Instant Message'),
    headerIconClass: 'fas fa-comment-alt-lines',
    person: sender,
    children: (
      <>
        <Unanswered contactId={sender.Id} />
        <ReplyBox contactId={sender.Id} />
      </>
    ),
  }));
}

/**
 * Reading the signal's value while drawing is what makes an open notice follow new messages. The
 * message object itself is the key, so the same text sent twice still gives two paragraphs.
 */
function Unanswered({ contactId }: { contactId: string }) {
  const theirs = unanswered.value.filter((message) => message.contactId === contactId);
  return (
    <>
      {theirs.map((message) => (
        <p key={message} class="instantMessage" dir="auto">
          {message.text}
        </p>
      ))}
    </>
  );
}

function ReplyBox({ contactId }: { contactId: string }) {
  const chat = useChat({
    chatRoomName: 'MeetingHubMessages',
    customGroupId: getMeetingId(getMyContactId(), contactId),
    context: 'MeetingHub',
    otherContactId: contactId,
    isMeetingHubPopup: true,
    // The other person is told first, then the notice goes, and the reply box with it.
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
