import { useLayoutEffect, useRef, useState } from 'preact/hooks';
import { getMessage } from '../../core/app';
import { getFancyFormattedDateString } from '../../core/time/EventDates';
import type { Message } from '../../data/records/social';
import type { Place } from '../../navigation/Place';
import { Icon } from '../../ui/Icon';
import { Page, usePageEntry } from '../../ui/pages/Pages';
import { type Address, sendMessage, subjectOf } from './MessageHelper';
import './MessagePage.css';

interface Props extends Address {
  place: Place;
  title: string;
  conversation?: Message;
  onSent?(): void;
}

/** What two have written to each other, above the field for the next message. It closes when that is sent. */
export function MessagePage({ place, title, conversation, onSent, ...address }: Props) {
  const [text, setText] = useState('');
  const page = usePageEntry();
  const panel = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => panel.current?.scrollTo({ top: panel.current.scrollHeight }), [conversation]);
  const placeholder = getMessage('Message', 'Message');

  async function send() {
    if (!(await sendMessage(address, text))) return;
    if (place.stack.top === page) place.stack.back();
    onSent?.();
  }

  return (
    <Page title={title}>
      <div class="messagePage">
        <div ref={panel} class="messageInfo">
          {conversation?.Messages?.map((message, position) => (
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
            value={text}
            onInput={({ currentTarget }) => setText(currentTarget.value)}
          />
          <button type="button" class="nicButtonMajor" aria-label={getMessage('Send', 'Send')} onClick={send}>
            <Icon css="fas fa-arrow-up" />
          </button>
        </div>
      </div>
    </Page>
  );
}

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
