/*
 * Shows an exchange of messages as bubbles, with a field for the next one below. The text lives in
 * the caller's signal and sending is left to the caller, who also locks the field and the button
 * through `isSending`. Only the scroll position is handled here.
 */
import type { Signal } from '@preact/signals';
import { useLayoutEffect, useRef } from 'preact/hooks';
import { getMessage } from '../../core/app';
import { getFancyFormattedDateString } from '../../core/time/EventDates';
import type { Message } from '../../data/records/social';
import { Icon } from '../../ui/Icon';
import { subjectOf } from './MessageHelper';
import './Conversation.css';

interface Props {
  /**
   * Null or undefined shows an empty panel, and the field can be used all the same.
   */
  messages?: readonly Message[] | null;
  text: Signal<string>;
  /** The text is on its way: it stays as it is, and goes only once. */
  isSending?: boolean;
  onSend(): void;
}

/** What two have written to each other, above the field for the next message. */
export function Conversation({ messages, text, isSending, onSend }: Props) {
  const panel = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    // Runs before the browser paints, so the newest message is in view at once. It depends on the
    // array's identity: typing doesn't scroll, but a new array does, even with the same content.
    panel.current?.scrollTo({ top: panel.current.scrollHeight });
  }, [messages]);
  const placeholder = getMessage('Message', 'Message');
  return (
    <div class="messagePage">
      <div ref={panel} class="messageInfo noticeFloor">
        {messages?.map((message, position) => (
          <Bubble key={position} message={message} />
        ))}
      </div>
      <div class="messageForm">
        <textarea
          name="message"
          rows={2}
          dir="auto"
          placeholder={placeholder}
          aria-label={placeholder}
          value={text.value}
          readOnly={isSending}
          onInput={({ currentTarget }) => {
            text.value = currentTarget.value;
          }}
        />
        <button
          type="button"
          class="nicButtonMajor"
          aria-label={getMessage('Send', 'Send')}
          disabled={isSending}
          onClick={onSend}
        >
          <Icon css="fas fa-arrow-up" />
        </button>
      </div>
    </div>
  );
}

/**
 * Keeps no state, so its position in the list is enough as a key. Both '\r\n' and a lone '\r'
 * become a single '\n'.
 */
function Bubble({ message }: { message: Message }) {
  const subject = subjectOf(message);
  return (
    <>
      <p class={message.Me ? 'messageBubble messageBubble--mine' : 'messageBubble'} dir="auto">
        {subject && <b>{subject}</b>}
        {message.Message?.replace(/\r\n?/g, '\n')}
      </p>
      <p class="messageInfo__date">{getFancyFormattedDateString(message.Posted)}</p>
    </>
  );
}
