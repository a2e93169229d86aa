/*
 * Suggests on iPhones and iPads that the event be kept on the home screen. offerHomeScreen decides
 * once per call and sets the isOffered signal; the bar renders from that signal, and closing it
 * clears the signal and notes the refusal.
 */
import { type ReadonlySignal, signal } from '@preact/signals';
import { hasStoredEvent } from '../../core/app';
import { getMobileAppPreferences } from '../../core/event';
import { remember } from '../../core/remember';
import { Icon } from '../../ui/Icon';
import { ShareIcon } from './BrowserIcons';
import './HomeScreenHint.css';

const DISMISSED = 'installapp';

const isOffered = signal(false);

/** iPhones and iPads never offer by themselves to keep the event on the home screen. */
export function offerHomeScreen() {
  const { userAgent, maxTouchPoints } = navigator;
  // An iPad may present itself as a Macintosh. Macs report no touch points, so more than one gives
  // the iPad away.
  const isIos = /iPhone|iPad|iPod/.test(userAgent) || (/Macintosh/.test(userAgent) && maxTouchPoints > 1);
  // Only Safari's navigator has standalone, hence the check that it exists.
  const isOnHomeScreen = 'standalone' in navigator && navigator.standalone;
  if (!isIos || isOnHomeScreen || localStorage.getItem(DISMISSED) === '1') return;
  isOffered.value = !hasStoredEvent();
}

function dismiss() {
  // This is the value that offerHomeScreen looks for before it offers the bar again.
  remember(DISMISSED, '1');
  isOffered.value = false;
}

/** A bar of the event's first screen: it covers nothing. */
export function HomeScreenHint({ shown }: { shown: ReadonlySignal<boolean> }) {
  // Without an offer nothing is rendered at all, whereas shown merely hides a bar that stays in
  // the page.
  if (!isOffered.value) return null;
  const preferences = getMobileAppPreferences();
  return (
    <aside class="homeScreenHint" aria-label="Add to Home Screen" hidden={!shown.value}>
      {preferences?.Icon114 && <img src={preferences.Icon114} alt="" width="48" height="48" />}
      <p>
        Keep {preferences?.ApplicationName} at hand: tap <b>Share</b> <ShareIcon width={18} height={20} /> and then{' '}
        <b>Add to Home Screen</b>.
      </p>
      <button type="button" aria-label="Close" onClick={dismiss}>
        <Icon css="fas fa-times" />
      </button>
    </aside>
  );
}
