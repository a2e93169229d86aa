import { registerSW } from 'virtual:pwa-register';
import * as MessageBox from '../core/MessageBox';
import { keepFirstVisit, noteFirstVisit } from './firstVisit';

const RETRY_MS = 5000;

/** Keeps the app's files on the device, and asks before a new version takes over. */
export function followUpdates() {
  noteFirstVisit();
  const update = registerSW({
    onNeedRefresh: onUpdated,
    onOfflineReady: keepFirstVisit,
    onRegisterError: () => setTimeout(followUpdates, RETRY_MS),
  });

  async function onUpdated() {
    const reload = await MessageBox.confirm(
      'Application Update',
      'This application has just successfully been updated to the latest version. Reload now?',
    );
    if (reload) await update();
  }
}
