/*
 * Holds the two written channels between the attendee and a person: live chats, which need a call
 * session of the chat kind, and messages, which don't. Both use the same chat container and the
 * same pair id but different room names. The live chat follows the person's call signal, which
 * decides between countdown and conversation, whether one can write, and which button stands at
 * the foot.
 */
import { useRef, useState } from 'preact/hooks';
import { getMessage } from '../../../../core/app';
import { ChatContainer, useChat } from '../../../../subjects/chat/ChatContainer';
import { getOnlineIds, isPresenceKnown } from '../../../../subjects/presence/StayOnlineHelper';
import { giveUp, hangUp, requestCall } from '../../call/CallSession';
import { onMeetingHubMessageSent } from '../../messages/onMeetingHubMessageSent';
import type { PersonModel } from '../PersonModel';
import { BarButton, CallBar } from './CallBar';
import { Ringing } from './Ringing';

/** What the two have said in live chats. They write while one runs, which takes the two of them. */
export function ChatTab({ person }: { person: PersonModel }) {
  // A voice or video call is treated as no chat: writing is hidden and the bar offers to start
  // one.
  const call = person.call.value?.isChat ? person.call.value : null;
  const chat = useChat({
    chatRoomName: 'MeetingHubChat',
    customGroupId: person.pairId,
    context: 'MeetingHub',
    conversation: call?.roomId,
  });
  const [isWriting, setWriting] = useState(false);
  const hasVanished = useHasVanished(person.contactId);
  // Being missing counts only once connected. While it still rings, somebody who goes offline
  // hasn't left anything.
  const hasLeft = person.hasLeftChat.value || (call?.phase === 'connected' && hasVanished);
  return (
    <div class="chatTab">
      {call?.phase === 'ringing' ? (
        <div class="liveChatCountdownDisplayContainer">
          <Ringing name={person.name} call={call} />
        </div>
      ) : (
        <div class="liveChatContainer">
          <ChatContainer
            id="meetingHubChatChatContainer"
            chat={chat}
            title={getMessage('Chat', 'Chat')}
            hideMessage={!call}
            onChatMessageFocus={() => setWriting(true)}
            onChatMessageBlur={() => setWriting(false)}
          />
        </div>
      )}
      <p class="chatTab__news" role="status" dir="auto">
        {hasLeft && `${person.name} ${getMessage('HasLeftTheCall', 'has left')}`}
      </p>
      {/* A phone's keyboard leaves little room. */}
      {!(call && isWriting) && <ChatBar person={person} phase={call?.phase} />}
    </div>
  );
}

/** An app that the phone has ended couldn't say so. It is missed among those who are online, where it was before. */
function useHasVanished(contactId: string) {
  const isOnline = getOnlineIds().has(contactId);
  const wasOnline = useRef(false);
  // Stays true once set, for as long as the tab is mounted. Somebody seen online and then missing
  // has vanished, while somebody who was never seen online has not. The value is set during
  // render, so it is up to date for the line below.
  wasOnline.current ||= isOnline;
  // As long as presence isn't known, absence from the list proves nothing.
  return wasOnline.current && !isOnline && isPresenceKnown();
}

function ChatBar({ person: { contactId, contact }, phase }: { person: PersonModel; phase: string | undefined }) {
  // No phase means that no live chat is under way, as the caller passes the phase of a chat only.
  if (!phase) {
    const start = `${getMessage('StartLiveChatWith', 'Start Live Chat with')} ${contact.FirstName ?? ''}`;
    const ask = () => requestCall({ contactId, isChat: true, audioOnly: true });
    return (
      <CallBar text={start}>
        <BarButton icon="fas fa-comments" label={start} onClick={ask} />
      </CallBar>
    );
  }
  const isRinging = phase === 'ringing';
  // The same two cases decide text, icon and action, and they must agree: a ringing request is
  // given up, a chat in any other phase is hung up.
  const text = isRinging ? getMessage('CancelRequest', 'Cancel Request') : getMessage('EndLiveChat', 'End Live Chat');
  return (
    <CallBar text={text}>
      <BarButton
        icon={isRinging ? 'fas fa-times' : 'fas fa-comments'}
        label={text}
        isEnd
        onClick={isRinging ? giveUp : hangUp}
      />
    </CallBar>
  );
}

/** Messages need nobody at the other end. */
export function MessagesTab({ person }: { person: PersonModel }) {
  // No conversation is passed, unlike for the live chat, because messages don't belong to a single
  // session.
  const chat = useChat({
    chatRoomName: 'MeetingHubMessages',
    customGroupId: person.pairId,
    context: 'MeetingHub',
    otherContactId: person.contactId,
    onMeetingHubMessageSent,
  });
  return (
    <div class="chatTab">
      <ChatContainer chat={chat} title={getMessage('Message', 'Message')} />
    </div>
  );
}
