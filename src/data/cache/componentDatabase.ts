import type { DBSchema } from 'idb';
import { logFailure } from '../../core/log';
import { remember, takeMark } from '../../core/remember';
import { openDatabase, SilentDatabase } from './openDatabase';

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

/**
 * What came while the database was silent. It lasts for this run only: the next one may find the database well, with
 * the session that the attendee has had all along.
 */
const unkept = new Map<string, string>();

/** Notes a wipe that the database hasn't heard of: the next run would sign the attendee in again. */
const UNHEARD_WIPE = 'unheardWipe';

export async function read(key: string) {
  const refused = unkept.get(key) ?? localStorage.getItem(key);
  if (refused !== null) return refused;
  const row = await inDatabase(async (database) => {
    if (takeMark(UNHEARD_WIPE)) await database.clear('componentData');
    return database.get('componentData', key);
  });
  return row?.data ?? '';
}

export type Unless = (stored: string) => boolean;

/** Looks and writes in one step: no other window can write in between. */
export async function write(key: string, data: string, unless?: Unless) {
  try {
    await inDatabase(async (database) => {
      const { store, done } = database.transaction('componentData', 'readwrite');
      const lookAndPut = async () => {
        const stored = unless && (await store.get(key));
        if (!stored || !unless(stored.data)) await store.put({ id: key, data });
      };
      await Promise.all([lookAndPut(), done]);
    });
  } catch (error) {
    logFailure('The component database', error);
    if (error instanceof SilentDatabase) unkept.set(key, data);
    else localStorage.setItem(key, data);
    return;
  }
  localStorage.removeItem(key);
}

/** Empties the database instead of deleting it: a deletion waits for every other tab that has it open. */
export async function clear() {
  unkept.clear();
  try {
    await inDatabase((database) => database.clear('componentData'));
  } catch (error) {
    if (error instanceof SilentDatabase) remember(UNHEARD_WIPE, 'yes');
    throw error;
  }
}
