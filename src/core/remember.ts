import { logFailure } from './log';
import { jsonOf } from './outsideData';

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

/** What was noted as JSON. A damaged note counts as none: it would be in the way at every start. */
export function recall<Value extends object>(key: string): Value | undefined {
  const value = jsonOf<Value>(localStorage.getItem(key));
  return value instanceof Object ? value : undefined;
}

/** What was noted as a list, perhaps by an earlier version in another form. Then, too, it counts as none. */
export function recallList<Item>(key: string): Item[] {
  const value = recall<Item[]>(key);
  return Array.isArray(value) ? value.filter((item) => item !== null) : [];
}

/** 0 when no such count was noted. */
export const recallCount = (key: string) => Number.parseInt(localStorage.getItem(key) ?? '', 10) || 0;

/** Whether there was a note. It is gone afterwards. */
export function takeMark(key: string) {
  const isThere = localStorage.getItem(key) !== null;
  localStorage.removeItem(key);
  return isThere;
}
