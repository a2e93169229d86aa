/*
 * Covers the screen with the organiser's picture while an event opens. The caller hands over the
 * promise of the opening and gets back one that settles as the cover goes.
 */
import { getMessage } from '../../core/app';
import { getMobileAppPreferences } from '../../core/event';
import { delay } from '../../core/waiting/delay';
import { layers } from '../../ui/layers/layers';
import './SplashView.css';

export const SPLASH_MS = 4000;

/** The organiser's picture lies over the event for a few seconds, and until that is open. */
export async function coverWithSplash(opening: Promise<unknown>) {
  const uncover = layers.splash.show(() => <SplashView />);
  // The slower of the two decides: an opening of 1 second is covered for 4, one of 6 seconds for
  // 6. If the opening fails the cover goes at once, and the caller receives the error.
  await Promise.all([delay(SPLASH_MS), opening]).finally(uncover);
}

function SplashView() {
  const { SplashImage, SplashImageBackgroundColor } = getMobileAppPreferences() ?? {};
  return (
    <div id="splashForm" class="splashform" style={{ background: SplashImageBackgroundColor }}>
      <img id="splashImage" class="splashImage" src={SplashImage} alt={getMessage('SplashImage', 'Splash Image')} />
    </div>
  );
}
