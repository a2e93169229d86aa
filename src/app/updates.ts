/*
 * Registers the service worker, has the first visit's files kept once the app is ready offline,
 * and reloads into a new version only when the attendee agrees.
 */
import { registerSW } from 'virtual:pwa-register';
import * as MessageBox from '../core/MessageBox';
import { insist } from '../core/waiting/insist';
import { keepFirstVisit, noteFirstVisit } from './firstVisit';

/** Keeps the app's files on the device, and asks before a new version takes over. */
export function followUpdates() {
  noteFirstVisit();
  insist(register);
}

/**
 * The promise's own resolve and reject serve as callbacks, so a failed registration reaches
 * `insist` as a rejection.
 */
const register = () =>
  new Promise((onRegisteredSW, onRegisterError) => {
    const update = registerSW({
      onNeedRefresh: () => onUpdated(update),
      onOfflineReady: keepFirstVisit,
      onRegisteredSW,
      onRegisterError,
    });
  });

async function onUpdated(update: () => Promise<void>) {
  const reload = await MessageBox.confirm(
    'Application Update',
    'This application has just successfully been updated to the latest version. Reload now?',
  );
  if (reload) await update();
}
