import { registerSW } from 'virtual:pwa-register';
import * as MessageBox from '../core/MessageBox';
import { keepFirstVisit } from './firstVisit';

/** Keeps the app's files on the device, and asks before a new version takes over. */
export function followUpdates() {
  const update = registerSW({ onNeedRefresh: onUpdated, onOfflineReady: keepFirstVisit });

  async function onUpdated() {
    const reload = await MessageBox.confirm(
      'Application Update',
      'This application has just successfully been updated to the latest version. Reload now?',
    );
    if (reload) await update();
  }
}
