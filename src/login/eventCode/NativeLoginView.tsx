/*
 * Shows the form for an event code and passes the typed code to onSignInCommand. A code that is
 * found gets its event stored and the page reloaded; otherwise the answer is a text, which reaches
 * the label under the button through the failure signal. Apart from that the view nudges the iOS
 * status bar once after it appears.
 */
import { useEffect } from 'preact/hooks';
import { getMessage } from '../../core/app';
import { settings } from '../../core/settings';
import { shell } from '../../shell/shell';
import { Icon } from '../../ui/Icon';
import { SignInFailedLabel, useSubmission } from '../submission';
import { onSignInCommand } from './NativeLogin';
import { PlatformLogo, PlatformTextLogo } from './PlatformLogo';
import './NativeLoginView.css';

/** Asks which event to open, when neither the address nor the device says so. */
export function NativeLoginView() {
  // Trimming turns a code of nothing but spaces into an empty one, which onSignInCommand answers
  // with a request to enter a code, before any lookup.
  const { failure, onSubmit } = useSubmission((fields) => onSignInCommand(String(fields.get('appCode')).trim()));
  // The empty list makes this run once, after the first render; the function it returns runs when
  // the view goes away.
  useEffect(settleStatusBar, []);

  return (
    <div class="eventCode">
      <header class="eventCode__header">
        {!settings.IsCustomApp && <PlatformLogo label={getMessage('EventLogo', 'Event Logo')} />}
      </header>
      <form class="eventCode__form" noValidate onSubmit={onSubmit}>
        <label for="appCodeField">Please enter your Event Code:</label>
        <div class="eventCode__field">
          <Icon css="fas fa-lock" />
          <input
            id="appCodeField"
            name="appCode"
            autocomplete="off"
            autocapitalize="none"
            autocorrect="off"
            spellcheck={false}
            enterkeyhint="go"
            required
            placeholder="Event Code"
          />
        </div>
        <button id="logInButton" type="submit" class="nicButtonMajor">
          Submit
        </button>
        <SignInFailedLabel text={failure.value} />
      </form>
      <footer class="eventCode__footer">
        {!settings.IsCustomApp && (
          <>
            Powered By <PlatformTextLogo label={getMessage('PoweredBy', 'Powered By')} />
          </>
        )}
      </footer>
    </div>
  );
}

const STATUS_BAR_DELAY_MS = 500;

/** An iPhone lays the first page out beneath its status bar until the bar has changed once. */
function settleStatusBar() {
  const { platform, statusBar } = shell;
  if (platform !== 'iOS' || !statusBar) return;
  // The bar is switched off and on again so that it really changes, and it ends up overlaying the
  // page.
  const timer = setTimeout(() => {
    statusBar.overlaysWebView(false);
    statusBar.overlaysWebView(true);
  }, STATUS_BAR_DELAY_MS);
  // If the view goes away within the 500 ms, the bar is left as it is.
  return () => clearTimeout(timer);
}
