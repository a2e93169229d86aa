import { useEffect, useLayoutEffect, useRef, useState } from 'preact/hooks';
import { Icon } from '../../../ui/Icon';
import type { Chat } from '../Chat';
import { MessageRow, SendingRow } from './MessageRow';
import './MessageList.css';

const ROWS_AT_ONCE = 20;
/** Those that stay drawn when a new message leads back to the end. */
const MOST_AT_THE_END = 100;
/** Within so many pixels of the end, the latest line is in sight. */
const NEAR_THE_END = 40;
/** How many screens before the earliest drawn message more are drawn. */
const SCREENS_AHEAD = 2;

interface Props {
  chat: Pick<Chat, 'messages' | 'sending' | 'isLoading' | 'settings'>;
  title: string;
}

/**
 * Only the end of the chat is drawn, and more as the attendee scrolls back. The list scrolls from its bottom, so
 * that neither earlier rows nor a phone's keyboard move what is in sight. A new line leads to the end when it is the
 * attendee's own, or when they were there.
 */
export function MessageList({ chat, title }: Props) {
  const scroller = useRef<HTMLDivElement>(null);
  const rows = useRef<HTMLDivElement>(null);
  const lastRow = useRef<Element | null>(null);
  const [count, setCount] = useState(ROWS_AT_ONCE);
  const messages = chat.messages.value;
  const sending = chat.sending.value;
  const isLoading = chat.isLoading.value;
  const firstOfSession = chat.settings.newLiveSupportMessageId?.value;
  const last = sending.at(-1) ?? messages.at(-1);

  useLayoutEffect(() => {
    const list = scroller.current;
    if (!list) return;
    if (sending.length === 0 && list.scrollTop < -NEAR_THE_END) {
      list.scrollTop -= heightBehind(lastRow.current, rows.current);
      return;
    }
    list.scrollTo({ top: 0 });
    setCount((drawn) => Math.min(drawn, MOST_AT_THE_END));
  }, [last?.MessageId]);

  useLayoutEffect(() => {
    lastRow.current = rows.current?.lastElementChild ?? null;
  });

  // A tall window isn't full yet, or the earlier messages have only just come.
  useEffect(() => {
    if (scroller.current) drawEarlier(scroller.current);
  }, [count, messages]);

  function drawEarlier({ scrollHeight, scrollTop, clientHeight }: HTMLElement) {
    const above = scrollHeight - clientHeight + scrollTop;
    if (count < messages.length && above < SCREENS_AHEAD * clientHeight) setCount(count + ROWS_AT_ONCE);
  }

  return (
    <div
      ref={scroller}
      class="chatMessagesPanel noticeFloor"
      role="log"
      aria-label={title}
      aria-busy={isLoading}
      // biome-ignore lint/a11y/noNoninteractiveTabindex: the keyboard scrolls it
      tabIndex={0}
      onScroll={({ currentTarget }) => drawEarlier(currentTarget)}
    >
      <div ref={rows} class="chatMessages">
        {messages.slice(-count).map((message) => (
          <MessageRow
            key={message.MessageId}
            message={message}
            isNewChatSession={message.MessageId === firstOfSession}
          />
        ))}
        {sending.map(({ MessageId, text }) => (
          <SendingRow key={`sending ${MessageId}`} text={text} />
        ))}
      </div>
      {!last && (
        <div class="chatMessagesPanel__empty">
          <Icon css={`${isLoading ? 'fas fa-circle-notch fa-spin' : 'far fa-comments'} unstyledIcon`} />
        </div>
      )}
    </div>
  );
}

/** How much the list has grown behind what was its last row. */
function heightBehind(row: Element | null, rows: Element | null) {
  if (!row?.isConnected || !rows?.lastElementChild) return 0;
  return rows.lastElementChild.getBoundingClientRect().bottom - row.getBoundingClientRect().bottom;
}
