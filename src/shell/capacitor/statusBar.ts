import { StatusBar, Style } from '@capacitor/status-bar';
import type { StatusBar as DeviceStatusBar } from '../Device';
import './statusBar.css';

/** Later Androids give the bar no colour: what lies behind it is seen. */
const LAST_WITH_COLOUR = 14;
/** The first web view that reaches behind the bar. Under an older one there is a strip in the system's own colour. */
const FIRST_BEHIND_BAR = 140;

const webViewVersion = () => Number(/Chrome\/(\d+)/.exec(navigator.userAgent)?.[1]);

/** `android` is the system's version; an iPhone has none. */
export function openStatusBar(android?: number): DeviceStatusBar {
  const isSystemStrip = android !== undefined && android > LAST_WITH_COLOUR && webViewVersion() < FIRST_BEHIND_BAR;
  // The plugin names a style after the background: dark text is for a light one.
  const styles = { dark: Style.Light, light: Style.Dark };
  return {
    show: () => void StatusBar.show(),
    hide: () => void StatusBar.hide(),
    overlaysWebView: (overlay) => void StatusBar.setOverlaysWebView({ overlay }),
    style: (text) => void StatusBar.setStyle({ style: isSystemStrip ? Style.Default : styles[text] }),
    backgroundColor(color) {
      StatusBar.setBackgroundColor({ color });
      document.documentElement.style.setProperty('--status-bar', color);
    },
  };
}
