/*
 * Shows a conversation with a field for a new text, both driven by the letter that letterTo gives
 * for the recipient. That letter also decides whether the page may be left. A send that succeeds
 * closes the page, then calls onSent.
 */
import { useSignalEffect } from '@preact/signals';
import type { Message } from '../../data/records/social';
import type { Place } from '../../navigation/Place';
import { Page, usePageEntry } from '../../ui/pages/Pages';
import { Conversation } from './Conversation';
import type { Exchange } from './fate';
import { type Address, letterTo } from './Letter';

interface Props extends Address {
  place: Place;
  title: string;
  conversation?: Message;
  exchange: Exchange;
  onSent?(): void;
}

/** Closes when the message is sent. */
export function MessagePage({ place, title, conversation, exchange, onSent, ...address }: Props) {
  const page = usePageEntry();
  const letter = letterTo(address.recipientId);
  useSignalEffect(() => letter.noticeArrival(exchange));

  async function send() {
    if (!(await letter.send(address, exchange))) return;
    // Another page may lie on top by now, and going back would close that one instead.
    if (place.stack.top === page) place.stack.back();
    onSent?.();
  }

  return (
    <Page title={title} mayLeave={() => letter.mayLeave()}>
      <Conversation
        messages={conversation?.Messages}
        text={letter.text}
        isSending={letter.isSending.value}
        onSend={send}
      />
    </Page>
  );
}
