/*
 * Shows what is being requested, of whom, and the seconds that remain until the shared end of the
 * ringing. It ends no call itself: at zero only the text changes.
 */
import { getMessage } from '../../../../core/app';
import { secondsLeftHere } from '../../../../core/time/now';
import { Icon } from '../../../../ui/Icon';
import { ringingEnds } from '../../call/CallSession';
import type { Call } from '../../call/callRules';
import './Ringing.css';

/** Says whom the attendee is calling, and how long it still rings. */
export function Ringing({ name, call: { isChat, audioOnly } }: { name: string; call: Call }) {
  // With 3 seconds left it reads '3s', at 0 or below 'No response'.
  const seconds = secondsLeftHere(ringingEnds.value);
  return (
    <div class="callCountdownDisplay">
      <Icon css={`${isChat ? 'fas fa-comments' : 'fas fa-phone-alt'} unstyledIcon callCountdownDisplay__icon`} />
      <p role="status">{whatFor(isChat, audioOnly)}</p>
      <strong dir="auto">{name}</strong>
      <span id="callCountdownDisplaySeconds">
        {seconds > 0 ? `${seconds}s` : getMessage('NoResponse', 'No response')}
      </span>
    </div>
  );
}

/**
 * Chat has to be tested first: live chats are requested with `audioOnly` set and would otherwise
 * be announced as a voice call.
 */
function whatFor(isChat: boolean, audioOnly: boolean) {
  if (isChat) return getMessage('RequestingLiveChat', 'Requesting Live Chat');
  return audioOnly ? getMessage('Calling', 'Calling') : getMessage('VideoCalling', 'Video Calling');
}
