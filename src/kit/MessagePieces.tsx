import { useState } from 'preact/hooks';
import type { Message } from '../data/records/social';
import { Conversation } from '../subjects/messages/Conversation';
import { Piece, State } from './Piece';

const said = (text: string, Me: boolean): Message => ({
  Id: text,
  Subject: 'Attendee App Message',
  Message: text,
  Posted: new Date().toISOString(),
  Me,
});

const BEGINNING = [said('Do your kerbs come in granite?', true), said('They do.\nCome and stand on one!', false)];

export function MessagePieces() {
  const [messages, setMessages] = useState(BEGINNING);
  return (
    <Piece
      name="Conversation"
      from="subjects/messages/Conversation"
      purpose="The form that SendMessageButton opens. All conversations: openPage('messageContainer', { componentId })."
    >
      <State name="What is sent here stays here">
        <div class="kitFrame">
          <Conversation
            key={messages.length}
            messages={messages}
            onSend={(text) => text && setMessages([...messages, said(text, true)])}
          />
        </div>
      </State>
    </Piece>
  );
}
