/*
 * Draws the foot of the call tab with its two ways to start a call, or the countdown with a button
 * to cancel it. Which of them is seen follows from the person's call signal alone: a button only
 * calls the session, and the view changes when the signal does.
 */
import { useLayoutEffect, useRef } from 'preact/hooks';
import { getMessage } from '../../../../core/app';
import { returnFocus } from '../../../../ui/focus';
import { giveUp, requestCall } from '../../call/CallSession';
import type { PersonModel } from '../PersonModel';
import { BarButton, CallBar } from './CallBar';
import { Ringing } from './Ringing';

export function CallTab({ person }: { person: PersonModel }) {
  const { contactId, contact } = person;
  const call = person.call.value;
  const ring = (audioOnly: boolean) => requestCall({ contactId, isChat: false, audioOnly });
  // A live chat that rings doesn't count here; the chat tab shows that one.
  const isRinging = call?.phase === 'ringing' && !call.isChat;
  // Both versions put this on their outer element, so the query finds the first button of the one
  // now drawn. After a cancelled call that is the voice button, even if it was a video call.
  const tab = useRef<HTMLDivElement>(null);
  // The pressed button has made way for the one that takes it back.
  useLayoutEffect(() => () => returnFocus(tab.current?.querySelector('button') ?? null), [isRinging]);

  if (isRinging) {
    return (
      <div ref={tab} class="callTab">
        <div class="callCountdownDisplayContainer">
          <Ringing name={person.name} call={call} />
        </div>
        <CallBar text={getMessage('CancelCall', 'Cancel Call')}>
          <BarButton icon="fas fa-phone-slash" label={getMessage('CancelCall', 'Cancel Call')} isEnd onClick={giveUp} />
        </CallBar>
      </div>
    );
  }
  return (
    <div ref={tab} class="callTab callTab--idle">
      <CallBar text={`${getMessage('Call', 'Call')} ${contact.FirstName ?? ''}`}>
        <BarButton icon="fas fa-phone-alt" label={getMessage('VoiceCall', 'Voice call')} onClick={() => ring(true)} />
        <BarButton icon="fas fa-video" label={getMessage('VideoCall', 'Video call')} onClick={() => ring(false)} />
      </CallBar>
    </div>
  );
}
