import type { DBSchema } from 'idb';
import { logFailure } from '../../core/log';
import { openDatabase } from './openDatabase';

/** The cache in a browser: its database, and local storage for what the database refuses. */

interface Row {
  id: string;
  data: string;
}

interface ComponentDatas extends DBSchema {
  componentData: { key: string; value: Row };
}

declare global {
  interface Window {
    readEarly?: { key: string; row: Promise<Row | undefined> };
  }
}

const inDatabase = openDatabase<ComponentDatas>('componentDatas', (database) => {
  database.createObjectStore('componentData', { keyPath: 'id' });
});

/** A window that is still loading drops what it has read early. */
const changes = new BroadcastChannel('componentDatas');

/** What `index.html` has asked for while the scripts were loading. It serves the first reading only. */
function takeEarly(key: string) {
  const early = window.readEarly;
  window.readEarly = undefined;
  return early?.key === key ? early.row : undefined;
}

export async function read(key: string) {
  const early = takeEarly(key);
  const refused = localStorage.getItem(key);
  if (refused !== null) return refused;
  const row = (await early) ?? (await inDatabase((database) => database.get('componentData', key)));
  return row?.data ?? '';
}

export async function write(key: string, data: string) {
  try {
    await inDatabase((database) => database.put('componentData', { id: key, data }));
  } catch (error) {
    logFailure('The component database', error);
    localStorage.setItem(key, data);
    return;
  }
  localStorage.removeItem(key);
  changes.postMessage(null);
}

/** Empties the database instead of deleting it: a deletion waits for every other tab that has it open. */
export async function clear() {
  await inDatabase((database) => database.clear('componentData'));
  changes.postMessage(null);
}
