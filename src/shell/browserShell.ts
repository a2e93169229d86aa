import type { Device } from './Device';
import { fileChooser } from './fileChooser';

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
  async askPermissions() {},
  camera: fileChooser,
  files: null,
  statusBar: null,
  push: null,
  scanner: null,
  beacons: null,
  organisation: null,
  audioOutput: null,
};
