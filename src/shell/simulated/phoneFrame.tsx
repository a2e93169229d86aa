/*
 * Draws a phone around a second copy of this page: the copy runs in an iframe, where `openPhone`
 * finds a parent window and starts the phone instead of another frame. The buttons reach it as
 * posted commands, which are addressed to this origin alone.
 */
import { render } from 'preact';
import type { PhoneCommand } from './PhoneCommand';
import './phoneFrame.css';

/** Shows this address again as the screen of a phone, with the phone's buttons. */
export function showFrame(platform: 'Android' | 'iOS') {
  document.body.replaceChildren();
  render(<PhoneFrame platform={platform} />, document.body);
}

function PhoneFrame({ platform }: { platform: 'Android' | 'iOS' }) {
  // Makes the handler for a button. Home sends `pause`, the command that puts the app aside.
  const press = (type: 'back' | 'pause') => () => {
    const command: PhoneCommand = { type };
    document.querySelector('iframe')?.contentWindow?.postMessage(command, location.origin);
  };
  return (
    <main class="phoneFrame">
      <div id="phoneStatusBar" class="phoneFrame__statusBar">
        {new Date().toLocaleTimeString([], { timeStyle: 'short' })}
      </div>
      <iframe title="Phone" src={location.href} allow="camera; microphone; autoplay; fullscreen" />
      <nav>
        {platform === 'Android' && (
          <button type="button" onClick={press('back')}>
            Back
          </button>
        )}
        <button type="button" onClick={press('pause')}>
          Home
        </button>
      </nav>
    </main>
  );
}
