import type { StatusBar } from '../Device';

/** The frame around the phone draws the bar; a phone that fills the window has none. */
const bar = () => (window === parent ? null : parent.document.getElementById('phoneStatusBar'));

const INK = { dark: '#000', light: '#fff' };

export const statusBar: StatusBar = {
  show: () => bar()?.style.removeProperty('visibility'),
  hide: () => bar()?.style.setProperty('visibility', 'hidden'),
  overlaysWebView() {},
  style: (text) => bar()?.style.setProperty('color', INK[text]),
  backgroundColor: (colour) => bar()?.style.setProperty('background', colour),
};
