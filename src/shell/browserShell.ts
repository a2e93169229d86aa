import type { Device } from './Device';

/** The app in an ordinary browser: no files, no status bar, windows open beside the app. */
export const browserShell: Device = {
  isNative: false,
  platform: 'browser',
  systemVersion: '',
  model: '',
  isOnline: () => navigator.onLine,
  on(event, listener) {
    if (event !== 'online' && event !== 'offline') return () => {};
    window.addEventListener(event, listener);
    return () => window.removeEventListener(event, listener);
  },
  onLink() {},
  appVersion: async () => ({ number: '', code: '' }),
  async openWindow(address) {
    window.open(address, '_blank', 'noopener,noreferrer');
  },
  files: null,
  statusBar: null,
};
