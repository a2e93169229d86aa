import { computed, untracked } from '@preact/signals';
import { getMessage } from '../../core/app';
import { getServerInstant } from '../../core/time/TimeProvider';
import { Chat } from '../../subjects/chat/Chat';
import { shownText } from '../../subjects/chat/messageText';
import { showPersonNotice } from '../../subjects/personNotices/PersonNotice';
import { getTitle, isActive, screens, supportChat } from './LiveSupportHelper';

const MOST_SHOWN = 3;

/**
 * The conversation goes on while the attendee has put it aside: they read wherever they are what the desk writes from now
 * on, until they answer, perhaps on another device. Returns the function that ends it; what is on screen then stays.
 */
export function followNews(onReply: () => void) {
  const asideSince = getServerInstant();
  const chat = new Chat({ ...supportChat(), isOptional: true });
  const news = computed(() => {
    const messages = chat.messages.value;
    const lastOwn = messages.findLastIndex(({ Side }) => Side === 'right');
    return messages.slice(lastOwn + 1).filter(({ Sort }) => Sort > asideSince);
  });
  const latest = computed(() => news.value.at(-1)?.MessageId);
  const stop = latest.subscribe((isNews) => isNews && untracked(show));

  function show() {
    showPersonNotice('liveSupportNews', () => {
      const [writer] = news.value;
      if (!writer || screens.value > 0) return null;
      return {
        title: getTitle(),
        headerIconClass: 'fas fa-comment-alt-lines',
        person: { FirstName: writer.SenderName, Photo: writer.ContactPhoto },
        children: news.value
          .slice(-MOST_SHOWN)
          .map(({ MessageId, Message }) => <bdi key={MessageId}>{shownText(Message)}</bdi>),
        answers: isActive() ? [{ text: getMessage('Reply', 'Reply'), look: 'major', onTap: onReply }] : [],
      };
    });
  }

  return () => {
    stop();
    chat.dispose();
  };
}
