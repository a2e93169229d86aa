import { useSignal } from '@preact/signals';
import { useState } from 'preact/hooks';
import { mayDiscard } from '../../core/mayDiscard';
import type { Message } from '../../data/records/social';
import type { Place } from '../../navigation/Place';
import { Page, usePageEntry } from '../../ui/pages/Pages';
import { Conversation } from './Conversation';
import { type Address, sendMessage } from './MessageHelper';

interface Props extends Address {
  place: Place;
  title: string;
  conversation?: Message;
  onSent?(): void;
}

/** Closes when the message is sent. */
export function MessagePage({ place, title, conversation, onSent, ...address }: Props) {
  const page = usePageEntry();
  const text = useSignal('');
  const [isSending, setSending] = useState(false);

  async function send() {
    setSending(true);
    const isSent = await sendMessage(address, text.peek());
    setSending(false);
    if (!isSent) return;
    text.value = '';
    if (place.stack.top === page) place.stack.back();
    onSent?.();
  }

  return (
    <Page title={title} mayLeave={() => mayDiscard(text.peek().trim() !== '' && !isSending)}>
      <Conversation messages={conversation?.Messages} text={text} isSending={isSending} onSend={send} />
    </Page>
  );
}
