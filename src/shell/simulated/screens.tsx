import type { ReadonlySignal } from '@preact/signals';
import { type ComponentChild, render } from 'preact';
import type { SentPush } from './PhoneCommand';
import './screens.css';

/** Covers the app with one of the phone's own screens. Answers how to take it away. */
function cover(screen: ComponentChild) {
  const dialog = document.body.appendChild(document.createElement('dialog'));
  dialog.className = 'phoneScreen';
  dialog.addEventListener('cancel', (event) => event.preventDefault());
  render(screen, dialog);
  dialog.showModal();
  return () => {
    render(null, dialog);
    dialog.remove();
  };
}

interface HomeScreenProps {
  notifications: ReadonlySignal<SentPush[]>;
  onOpen: (tapped?: SentPush) => void;
}

/** What is on the phone while its app is in the background. */
export function showHomeScreen(notifications: HomeScreenProps['notifications'], onOpen: HomeScreenProps['onOpen']) {
  return cover(<HomeScreen notifications={notifications} onOpen={onOpen} />);
}

function HomeScreen({ notifications, onOpen }: HomeScreenProps) {
  return (
    <>
      <time class="phoneScreen__clock">{new Date().toLocaleTimeString([], { timeStyle: 'short' })}</time>
      {notifications.value.map((notification, position) => (
        <button key={position} type="button" class="phoneScreen__push" onClick={() => onOpen(notification)}>
          <strong>{notification.title}</strong>
          <span>{notification.message}</span>
        </button>
      ))}
      <button type="button" class="phoneScreen__app" onClick={() => onOpen()}>
        {document.title}
      </button>
    </>
  );
}

/** Asks whoever holds the phone; `answer` may also come from elsewhere. The empty text is for giving up. */
export function showQuestion(question: string, answer: (text: string) => void) {
  return cover(
    <form
      class="phoneScreen__question"
      onSubmit={(event) => {
        event.preventDefault();
        answer(String(new FormData(event.currentTarget).get('answer')));
      }}
    >
      <label>
        {question}
        <input name="answer" required autocomplete="off" />
      </label>
      <button type="submit">OK</button>
      <button type="button" onClick={() => answer('')}>
        Cancel
      </button>
    </form>,
  );
}
