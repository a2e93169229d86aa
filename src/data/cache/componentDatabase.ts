import type { DBSchema, IDBPObjectStore } from 'idb';
import { logFailure } from '../../core/log';
import { guid } from '../../core/random';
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

/** The row that names the latest session to end on this device. */
const ENDED_SESSION = 'endedSession';
/** As it was when this window first looked. */
let endedBefore: string | undefined;

type Rows = IDBPObjectStore<ComponentDatas, ['componentData'], 'componentData', 'readonly' | 'readwrite'>;

/** Whether another window has ended the session that this one is still in: what it keeps now would outlast the wipe. */
async function isOutlived(rows: Rows) {
  const latest = (await rows.get(ENDED_SESSION))?.data;
  endedBefore ??= latest ?? '';
  return latest !== undefined && latest !== endedBefore;
}

/** Notes a wipe that the database hasn't heard of: the next run would sign the attendee in again. */
const UNHEARD_WIPE = 'unheardWipe';

export async function read(key: string) {
  const refused = unkept.get(key) ?? localStorage.getItem(key);
  if (refused !== null) return refused;
  const row = await inDatabase(async (database) => {
    if (takeMark(UNHEARD_WIPE)) await database.clear('componentData');
    const { store } = database.transaction('componentData');
    await isOutlived(store);
    return store.get(key);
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
        if (await isOutlived(store)) return;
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
export async function clear({ endsSession = false } = {}) {
  unkept.clear();
  if (endsSession) endedBefore = guid();
  const mark = { id: ENDED_SESSION, data: endedBefore ?? '' };
  try {
    await inDatabase(async (database) => {
      const { store, done } = database.transaction('componentData', 'readwrite');
      await Promise.all([store.clear(), store.put(mark), done]);
    });
  } catch (error) {
    if (error instanceof SilentDatabase) remember(UNHEARD_WIPE, 'yes');
    throw error;
  }
}
