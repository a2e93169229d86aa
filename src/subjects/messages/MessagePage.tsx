import { useState } from 'preact/hooks';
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
  const [isSending, setSending] = useState(false);

  async function send(text: string) {
    setSending(true);
    const isSent = await sendMessage(address, text);
    setSending(false);
    if (!isSent) return;
    if (place.stack.top === page) place.stack.back();
    onSent?.();
  }

  return (
    <Page title={title}>
      <Conversation messages={conversation?.Messages} isSending={isSending} onSend={send} />
    </Page>
  );
}
