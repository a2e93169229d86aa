/*
 * Shows a session's name, which opens its component again, with a mute button where one applies
 * and a button that stops playing.
 */
import { getMessage } from '../../../core/app';
import { tabpanel } from '../../../navigation/Main';
import { MuteButton } from '../../../subjects/streams/PlayerView';
import { Icon } from '../../../ui/Icon';
import type { OpenSession } from '../OpenSession';
import './FloatingButtons.css';

/** Beside the picture while another card is shown: the way back to the session, and those that end what is heard. */
export function FloatingButtons({ session }: { session: OpenSession }) {
  const { component, translation } = session;
  // An interpreter with audio takes over the mute button, so it acts on the sound of the chosen
  // language.
  const sound = translation.speaks.value ? translation.sound : session.sound;
  // A source of the kind 'frame' gets no mute button unless an interpreter speaks. With no source
  // the comparison holds too, and the button is there.
  const takesOrders = translation.speaks.value || session.source.value?.kind !== 'frame';
  return (
    <div class="floatingButtons">
      <button
        type="button"
        class="floatingButtons__name"
        onClick={() => component && tabpanel.peek()?.openComponent(component)}
      >
        <span dir="auto">{session.item.value.Name}</span>
      </button>
      {takesOrders && <MuteButton class="videoButton" muted={sound.muted.value} onClick={() => sound.toggle()} />}
      <button
        type="button"
        class="videoButton"
        aria-label={getMessage('Close', 'Close')}
        onClick={() => session.stopPlaying()}
      >
        <Icon css="fas fa-times" />
      </button>
    </div>
  );
}
