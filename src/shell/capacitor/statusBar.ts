import { StatusBar, Style } from '@capacitor/status-bar';
import type { StatusBar as DeviceStatusBar } from '../Device';

export const statusBar: DeviceStatusBar = {
  show: () => void StatusBar.show(),
  hide: () => void StatusBar.hide(),
  overlaysWebView: (overlay) => void StatusBar.setOverlaysWebView({ overlay }),
  // The plugin names a style after the background: dark text is for a light one.
  style: (text) => void StatusBar.setStyle({ style: text === 'dark' ? Style.Light : Style.Dark }),
  backgroundColor: (color) => void StatusBar.setBackgroundColor({ color }),
};
