import { useLayoutEffect, useMemo } from 'preact/hooks';
import { Chat } from './Chat';
import { type ChatSettings, getId } from './ChatSettings';
import { MessageEntry } from './view/MessageEntry';
import { MessageList } from './view/MessageList';
import './ChatContainer.css';

interface Props {
  chat: Chat;
  /** Names the chat for screen readers. */
  title: string;
  id?: string;
  /** Only the field: a box for a reply. */
  hideMessages?: boolean;
  /** Only the messages. */
  hideMessage?: boolean;
  /** The field is there, but takes nothing. */
  disabled?: boolean;
  onChatMessageFocus?: () => void;
  onChatMessageBlur?: () => void;
}

/** The app's one chat. It is as high as what it stands in. */
export function ChatContainer({ chat, title, id, hideMessages, hideMessage, ...entry }: Props) {
  return (
    <div id={id} class="chatContainer">
      {!hideMessages && <MessageList key={chat} chat={chat} title={title} />}
      {!hideMessage && <MessageEntry chat={chat} {...entry} />}
    </div>
  );
}

/** A chat that is open for as long as the component is drawn with the same chat id. */
export function useChat(settings: ChatSettings) {
  const chat = useMemo(() => new Chat(settings), [getId(settings)]);
  useLayoutEffect(() => () => chat.dispose(), [chat]);
  useLayoutEffect(() => chat.turnTo(settings.conversation), [chat, settings.conversation]);
  return chat;
}
