/*
 * Draws the field in which a message is written and the button that sends it. The text lives in
 * the chat's draft signal and not in the component: typing writes it there, and each change of it
 * draws the field anew and fits its height. Enter and the button both end in chat.onSendMessage,
 * which is handed no text.
 */
import { useLayoutEffect, useRef } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { Icon } from '../../../ui/Icon';
import type { Chat } from '../Chat';
import { LONGEST_MESSAGE } from '../messages/ChatMessage';
import './MessageEntry.css';

interface Props {
  chat: Chat;
  disabled?: boolean;
  onChatMessageFocus?: () => void;
  onChatMessageBlur?: () => void;
}

export function MessageEntry({ chat, disabled, onChatMessageFocus, onChatMessageBlur }: Props) {
  const field = useRef<HTMLTextAreaElement>(null);
  const draft = chat.draft.value;
  const invitation = getMessage('TypeAMessage', 'Type a message');

  // The height is cleared first, because scrollHeight doesn't fall below the present height and
  // the field could not shrink again. The difference of offsetHeight and clientHeight adds the
  // borders: 60 + 42 - 40 gives 62px. An empty field keeps the height of its style.
  useLayoutEffect(() => {
    const element = field.current;
    if (!element) return;
    element.style.height = '';
    if (draft) element.style.height = `${element.scrollHeight + element.offsetHeight - element.clientHeight}px`;
  }, [draft]);

  // Enter sends where the main pointer is a fine one, such as a mouse. With Shift it makes a new
  // line, and while an input method is composing it belongs to that.
  function onKeyDown(event: KeyboardEvent) {
    // A phone's keyboard has no other way to a new line.
    const sends =
      event.key === 'Enter' && !event.shiftKey && !event.isComposing && matchMedia('(pointer: fine)').matches;
    if (!sends) return;
    // Otherwise the browser would put a line feed into the field as well.
    event.preventDefault();
    chat.onSendMessage();
  }

  return (
    <div class="chatMessage">
      <textarea
        ref={field}
        class="chatMessageBody"
        rows={1}
        dir="auto"
        maxLength={LONGEST_MESSAGE}
        placeholder={invitation}
        aria-label={invitation}
        disabled={disabled}
        value={draft}
        onInput={({ currentTarget }) => {
          chat.draft.value = currentTarget.value;
        }}
        onKeyDown={onKeyDown}
        onFocus={onChatMessageFocus}
        onBlur={onChatMessageBlur}
      />
      <button
        type="button"
        class="sendChatMessage"
        aria-label="Send"
        disabled={disabled}
        // The field keeps the focus, and a phone its keyboard.
        onMouseDown={(event) => event.preventDefault()}
        // The second tap of a double tap would be told that the field is empty.
        onClick={({ detail }) => (detail < 2 || chat.draft.peek()) && chat.onSendMessage()}
      >
        <Icon css="fas fa-arrow-up unstyledIcon" />
      </button>
    </div>
  );
}
