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

const inDatabase = openDatabase<ComponentDatas>('componentDatas', (database) => {
  database.createObjectStore('componentData', { keyPath: 'id' });
});

export async function read(key: string) {
  const refused = localStorage.getItem(key);
  if (refused !== null) return refused;
  const row = await inDatabase((database) => database.get('componentData', key));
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
}

/** Empties the database instead of deleting it: a deletion waits for every other tab that has it open. */
export async function clear() {
  await inDatabase((database) => database.clear('componentData'));
}
