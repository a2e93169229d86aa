import { logFailure } from './log';

/**
 * Notes something in the local storage that the app can do without. A full storage stops nothing, and a killed browser
 * may lose the last minute of it: what the attendee was promised belongs in the cache or in an outbox. Answers
 * whether the storage took it.
 */
export function remember(key: string, value: string) {
  try {
    localStorage.setItem(key, value);
    return true;
  } catch (error) {
    logFailure('Noting something on the device', error);
    return false;
  }
}
