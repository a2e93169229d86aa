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

  async function send(text: string) {
    if (!(await sendMessage(address, text))) return;
    if (place.stack.top === page) place.stack.back();
    onSent?.();
  }

  return (
    <Page title={title}>
      <Conversation messages={conversation?.Messages} onSend={send} />
    </Page>
  );
}
