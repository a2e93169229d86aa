import { getContactTimeZone, toLocalTime, toLocalTimeWithFormat } from '../../../core/time/DateHelper';
import { Icon } from '../../../ui/Icon';
import { Portrait } from '../../people/Portrait';
import type { ChatMessage } from '../messages/ChatMessage';
import { shownText } from '../messageText';
import './MessageRow.css';

export function MessageRow({ message, isNewChatSession }: { message: ChatMessage; isNewChatSession: boolean }) {
  const { Side, SenderName, ContactPhoto, Initials, TimeStamp, SentTime, Message } = message;
  return (
    <>
      {isNewChatSession && <p class="chatMarker">New</p>}
      <div class={`chatRow chatRow--${Side}`}>
        {Side === 'left' && <Portrait photo={ContactPhoto} initials={Initials} size={45} class="avatarIcon" />}
        <p class="chatRow__heading">
          <bdi>{SenderName}</bdi> <time>{shownTime(TimeStamp) || SentTime}</time>
        </p>
        <Bubble text={Message} />
      </div>
    </>
  );
}

/** "15:07" today, "Thu Dec 05 15:07" on other days: where and as the event's other times are. */
function shownTime(timeStamp: number) {
  const sent = new Date(timeStamp);
  const [day, today] = [sent, new Date()].map((time) => toLocalTimeWithFormat(time, 'ddd MMM DD'));
  const time = toLocalTime(sent, getContactTimeZone());
  return day === today ? time : `${day} ${time}`.trim();
}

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

function Bubble({ text }: { text: string }) {
  return (
    <p class="chatRow__bubble" dir="auto">
      {shownText(text)}
    </p>
  );
}
