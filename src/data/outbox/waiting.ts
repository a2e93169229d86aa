import type { DBSchema } from 'idb';
import { logFailure } from '../../core/log';
import { guid } from '../../core/random';
import { openDatabase } from '../cache/openDatabase';

/**
 * Where the entries of all outboxes lie, each under a key of its own, so that two windows never overwrite each
 * other's. They go to a database, which has them on the disk when it says so. Local storage takes what the database
 * refuses, and holds those of earlier versions. Drafts lie here as well.
 */

const OUTBOXES = [
  'agendaCheckInCheckOutOffline',
  'offlineSurveyResponse',
  'capturedLeads',
  'unsentSettings',
  'endedSupport',
  'unsentSessionNotes',
  'unsentEventNotes',
  'unsentMeetingNotes',
  'unsentMeetingHubNotes',
  'unsentScannedContactNotes',
  'leftStands',
  'begunAtStand',
  'unsentStars',
  'acceptedTerms',
  'triviaPoints',
  'sharedCards',
] as const;
export type OutboxName = (typeof OUTBOXES)[number];

export const DRAFTS = 'draft';

/** Whether a wipe has to spare this key of the local storage. It leaves the database alone. */
export const isWaiting = (key: string) => [DRAFTS, ...OUTBOXES].some((name) => key.startsWith(name));

interface Outboxes extends DBSchema {
  entries: { key: string; value: string };
}

const inDatabase = openDatabase<Outboxes>('outboxes', (database) => database.createObjectStore('entries'));

/** What the database can't tell now is there for the next run. */
const orElse = (what: string) => (error: unknown) => void logFailure(what, error);

let lastTime = 0;

/** In the order in which they were added. */
export async function keysOf(name: OutboxName) {
  // Before the database is asked: an entry that moves there meanwhile would be in neither.
  const local = Object.keys(localStorage);
  const stored = await inDatabase((database) => database.getAllKeys('entries')).catch(orElse('Reading an outbox'));
  const isOurs = new RegExp(`^${name}-\\d+-`);
  const keys = [...new Set([...(stored ?? []), ...local])].filter((key) => isOurs.test(key)).sort();
  lastTime = Math.max(lastTime, Number(keys.at(-1)?.split('-')[1] ?? 0));
  return keys;
}

/** Behind all that is known to wait, even within one millisecond or after the clock was set back. */
function nextKey(name: OutboxName) {
  lastTime = Math.max(Date.now(), lastTime + 1);
  return `${name}-${lastTime}-${guid()}`;
}

/** Answers the entry's key. Throws when the device takes no more. */
export async function add(name: OutboxName, json: string) {
  await keysOf(name);
  return put(nextKey(name), json);
}

/** The same for a window that may close in this very moment: local storage holds the entry until the database does. */
export function addAtOnce(name: OutboxName, json: string) {
  const key = nextKey(name);
  try {
    localStorage.setItem(key, json);
  } catch (error) {
    logFailure('Keeping an entry of an outbox at once', error);
  }
  return put(key, json);
}

/** "relaxed" outlasts a killed browser too, though not a phone that loses its power. */
export async function put(key: string, json: string, durability: IDBTransactionDurability = 'strict') {
  try {
    await inDatabase(async (database) => {
      const { store, done } = database.transaction('entries', 'readwrite', { durability });
      await Promise.all([store.put(json, key), done]);
    });
    localStorage.removeItem(key);
  } catch (error) {
    logFailure('Keeping an entry of an outbox', error);
    localStorage.setItem(key, json);
  }
  return key;
}

export async function read(key: string) {
  return localStorage.getItem(key) ?? (await inDatabase((database) => database.get('entries', key)));
}

export async function remove(key: string) {
  const isLocal = localStorage.getItem(key) !== null;
  localStorage.removeItem(key);
  // The database may hold an earlier text of a draft, from before it refused.
  const removing = inDatabase((database) => database.delete('entries', key));
  await (isLocal ? removing.catch(orElse('Removing what was kept')) : removing);
}

export async function removeAll(beginning: string) {
  for (const key of Object.keys(localStorage)) if (key.startsWith(beginning)) localStorage.removeItem(key);
  await inDatabase((database) => database.delete('entries', IDBKeyRange.bound(beginning, `${beginning}\uffff`)));
}
