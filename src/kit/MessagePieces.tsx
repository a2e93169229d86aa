/*
 * Shows a conversation that works without a server: what is typed is added to a list in the
 * component's own state and is gone once the component is.
 */
import { useSignal } from '@preact/signals';
import { useState } from 'preact/hooks';
import type { Message } from '../data/records/social';
import { Conversation } from '../subjects/messages/Conversation';
import { Piece, State } from './Piece';

/**
 * Builds a message as the records have it, posted now; `Me` marks the visitor's own side.
 */
const said = (text: string, Me: boolean): Message => ({
  Id: text,
  Subject: 'Attendee App Message',
  Message: text,
  Posted: new Date().toISOString(),
  Me,
});

/**
 * One message from each side, the second with a line break in it.
 */
const BEGINNING = [said('Do your kerbs come in granite?', true), said('They do.\nCome and stand on one!', false)];

export function MessagePieces() {
  const [messages, setMessages] = useState(BEGINNING);
  const text = useSignal('');
  function send() {
    // An empty field sends nothing. The list is copied, not pushed to, because useState only draws
    // again for a new array.
    if (text.value) setMessages([...messages, said(text.value, true)]);
    text.value = '';
  }
  return (
    <Piece
      name="Conversation"
      from="subjects/messages/Conversation"
      purpose="The form that SendMessageButton opens. All conversations: openPage('messageContainer', { componentId })."
    >
      <State name="What is sent here stays here">
        <div class="kitFrame">
          <Conversation messages={messages} text={text} onSend={send} />
        </div>
      </State>
    </Piece>
  );
}
