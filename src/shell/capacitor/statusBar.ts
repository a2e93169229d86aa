import { StatusBar, Style } from '@capacitor/status-bar';
import type { StatusBar as DeviceStatusBar } from '../Device';
import './statusBar.css';

/** Later Androids give the bar no colour: what lies behind it is seen. */
const LAST_WITH_COLOUR = 14;
/** The first web view that reaches behind the bar. Under an older one there is a strip in the system's own colour. */
const FIRST_BEHIND_BAR = 140;
/** The bar's, until the event names one. Pages are light: light text needs it where they lie behind the bar. */
const OWN_COLOUR = '#000';

const webViewVersion = () => Number(/Chrome\/(\d+)/.exec(navigator.userAgent)?.[1]);

/** `android` is the system's version; an iPhone has none. */
export function openStatusBar(android?: number): DeviceStatusBar {
  const isSystemStrip = android !== undefined && android > LAST_WITH_COLOUR && webViewVersion() < FIRST_BEHIND_BAR;
  // The plugin names a style after the background: dark text is for a light one.
  const styles = { dark: Style.Light, light: Style.Dark };
  const paintStrip = (color: string) => document.documentElement.style.setProperty('--status-bar', color);
  return {
    show: () => void StatusBar.show(),
    hide: () => void StatusBar.hide(),
    overlaysWebView: (overlay) => void StatusBar.setOverlaysWebView({ overlay }),
    style(text) {
      StatusBar.setStyle({ style: isSystemStrip ? Style.Default : styles[text] });
      if (text === 'light') paintStrip(OWN_COLOUR);
    },
    backgroundColor(color) {
      StatusBar.setBackgroundColor({ color });
      paintStrip(color);
    },
  };
}
