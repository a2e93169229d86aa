import { getMessage } from '../../core/app';
import { getMobileAppPreferences } from '../../core/event';
import './SplashView.css';

/** The organiser's picture, for the few seconds in which the event opens behind it. */
export function SplashView() {
  const { SplashImage, SplashImageBackgroundColor } = getMobileAppPreferences() ?? {};
  return (
    <div id="splashForm" class="splashform" style={{ background: SplashImageBackgroundColor }}>
      <img id="splashImage" class="splashImage" src={SplashImage} alt={getMessage('SplashImage', 'Splash Image')} />
    </div>
  );
}
