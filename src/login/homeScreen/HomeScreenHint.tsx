import { hasStoredEvent } from '../../core/app';
import { getMobileAppPreferences } from '../../core/event';
import { remember } from '../../core/remember';
import { Icon } from '../../ui/Icon';
import { layers } from '../../ui/layers/layers';
import { ShareIcon } from './BrowserIcons';
import './HomeScreenHint.css';

const DISMISSED = 'installapp';

/** iPhones and iPads never offer by themselves to keep the event on the home screen. */
export function offerHomeScreen() {
  const { userAgent, maxTouchPoints } = navigator;
  const isIos = /iPhone|iPad|iPod/.test(userAgent) || (/Macintosh/.test(userAgent) && maxTouchPoints > 1);
  const isOnHomeScreen = 'standalone' in navigator && navigator.standalone;
  if (!isIos || isOnHomeScreen || localStorage.getItem(DISMISSED) === '1') return;
  if (hasStoredEvent()) return;

  const remove = layers.floating.show(() => <HomeScreenHint onClose={dismiss} />);
  function dismiss() {
    remember(DISMISSED, '1');
    remove();
  }
}

function HomeScreenHint({ onClose }: { onClose: () => void }) {
  const preferences = getMobileAppPreferences();
  return (
    <aside class="homeScreenHint" aria-label="Add to Home Screen">
      {preferences?.Icon114 && <img src={preferences.Icon114} alt="" width="48" height="48" />}
      <p>
        Keep {preferences?.ApplicationName} at hand: tap <b>Share</b> <ShareIcon width={18} height={20} /> and then{' '}
        <b>Add to Home Screen</b>.
      </p>
      <button type="button" aria-label="Close" onClick={onClose}>
        <Icon css="fas fa-times" />
      </button>
    </aside>
  );
}
