/*
 * Draws the rows of a chat: one for a message with a known sender and time, one for a text that is
 * still on its way. MessageRow has senderOf turn the message's sender fields into a contact, and
 * takes name, photo and initials from that. Both rows hand their text to Bubble, so it looks the
 * same in either.
 */
import { Icon } from '../../../ui/Icon';
import { underOwnName } from '../../contacts/underOwnName';
import { nameOf } from '../../people/appearance';
import { Portrait } from '../../people/Portrait';
import type { ChatMessage } from '../messages/ChatMessage';
import { getChatTimeString } from '../messages/texts';
import { shownText } from '../messageText';
import './MessageRow.css';

export function MessageRow({ message, isNewChatSession }: { message: ChatMessage; isNewChatSession: boolean }) {
  // Side picks the CSS class as well as the portrait. SentTime stands in when TimeStamp yields no
  // text.
  const { Side, TimeStamp, SentTime, Message } = message;
  const sender = senderOf(message);
  return (
    <>
      {isNewChatSession && <p class="chatMarker">New</p>}
      <div class={`chatRow chatRow--${Side}`}>
        {Side === 'left' && <Portrait photo={sender.Photo} initials={sender.Initials} size={45} class="avatarIcon" />}
        <p class="chatRow__heading">
          <bdi>{nameOf(sender)}</bdi> <time>{getChatTimeString(TimeStamp) || SentTime}</time>
        </p>
        <Bubble text={Message} />
      </div>
    </>
  );
}

const senderOf = ({ ContactId: Id, SenderName: FirstName, Initials, ContactPhoto: Photo }: ChatMessage) =>
  underOwnName({ Id, FirstName, Initials, Photo });

export function SendingRow({ text }: { text: string }) {
  return (
    <div class="chatRow chatRow--right chatRow--sending" aria-hidden="true">
      <p class="chatRow__heading">
        <bdi>Me</bdi> <Icon css="far fa-clock unstyledIcon" />
      </p>
      <Bubble text={text} />
    </div>
  );
}

/**
 * With dir="auto" the browser takes the direction from the text itself, so Arabic runs right to
 * left among English rows.
 */
function Bubble({ text }: { text: string }) {
  return (
    <p class="chatRow__bubble" dir="auto">
      {shownText(text)}
    </p>
  );
}
