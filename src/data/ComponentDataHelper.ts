import { type Signal, signal } from '@preact/signals';
import { getQueryString, STORED_LAUNCH_VALUES, setAppConfiguration, setAppManifest } from '../core/app';
import { loggedIn } from '../core/attendee';
import { logFailure } from '../core/log';
import * as MessageBox from '../core/MessageBox';
import { endsInTime } from '../core/waiting/patience';
import { shell } from '../shell/shell';
import { escapeHtml } from '../ui/Markup';
import * as componentDatabase from './cache/componentDatabase';
import * as FileHelper from './cache/FileHelper';
import { EVENT_LINK_CACHE } from './eventLink';
import { getHeldEventId } from './launchedEvent';
import { isWaiting } from './outbox/waiting';

/** The cache of everything that the screens show, by storage id: `Agendas-<component id>`. */

type Busy = Map<string, Promise<void>>;

/** Work in progress by cache key. Whoever reads a key waits for it. */
const writing: Busy = new Map();
const downloading: Busy = new Map();

/** True once everything is wiped and the page about to end. */
let closed = false;

const toKey = (storageId: string) => `cs-${storageId}`;

const revisions = new Map<string, Signal<number>>();

function revisionOf(storageId: string) {
  const revision = revisions.get(storageId) ?? signal(0);
  revisions.set(storageId, revision);
  return revision;
}

/** Changes when new data has arrived, in any window. Whoever keeps the data in memory follows it. */
export const getRevision = (storageId: string) => revisionOf(storageId).value;

const otherWindows = new BroadcastChannel('componentDataStored');
otherWindows.onmessage = ({ data: storageId }) => revisionOf(storageId).value++;

interface StoreOptions {
  /** The data comes from the list that shows it, so that nobody has to read it again. */
  isShown?: boolean;
  /** What another window has stored stays if this says so. */
  unless?: componentDatabase.Unless;
}

/** Throws when the device takes no more; what was stored before can still be read then. */
export function storeComponentData(storageId: string, json: string, { isShown, unless }: StoreOptions = {}) {
  // Data that arrives after the wipe stays nowhere, and nothing goes on as if it did.
  if (closed) return new Promise<void>(() => {});
  const key = toKey(storageId);
  return track(writing, key, async (earlier) => {
    await earlier;
    await write(key, json, unless);
    if (isShown) return;
    revisionOf(storageId).value++;
    otherWindows.postMessage(storageId);
  });
}

/** Changes data where it lies, so that two changes at the same time both hold, and no download on its way undoes one. */
export async function changeComponentData<Data>(storageId: string, change: (data: Data) => Data): Promise<void> {
  const key = toKey(storageId);
  await downloading.get(key);
  return track(writing, key, async (earlier) => {
    await earlier;
    const data = await read<Data>(storageId);
    const changed = data && change(data);
    if (changed !== data && !closed) await write(key, JSON.stringify(changed));
  });
}

const write = (key: string, json: string, unless?: componentDatabase.Unless) =>
  shell.files ? FileHelper.storeFile(key, json) : componentDatabase.write(key, json, unless);

/** Waits for a download of the same data: briefly where the device has a copy, else until it has ended. */
export async function getComponentData<Data>(storageId: string): Promise<Data | null> {
  const download = downloading.get(toKey(storageId));
  if (download) await endsInTime(download);
  return getHeldComponentData(storageId);
}

/** What the device holds now. A download is waited for only when there is nothing. */
export async function getHeldComponentData<Data>(storageId: string): Promise<Data | null> {
  const key = toKey(storageId);
  while (writing.has(key)) await writing.get(key);
  const download = downloading.get(key);
  const held = await read<Data>(storageId);
  if (held !== null || !(download ?? downloading.has(key))) return held;
  await downloading.get(key);
  return getHeldComponentData(storageId);
}

async function read<Data>(storageId: string): Promise<Data | null> {
  try {
    const json = await (shell.files ? FileHelper.getFile(toKey(storageId)) : componentDatabase.read(toKey(storageId)));
    return json ? parse<Data>(json) : null;
  } catch (error) {
    logFailure(`Reading ${storageId}`, error);
    return null;
  }
}

/** Readers of this data wait for `download`, which fetches and stores it. */
export function whileDownloading(storageId: string, download: () => Promise<void>): Promise<void> {
  return track(downloading, toKey(storageId), download);
}

function track(busy: Busy, key: string, work: (earlier?: Promise<void>) => Promise<void>) {
  const earlier = busy.get(key);
  const result = work(earlier);
  const ended: Promise<void> = Promise.allSettled([earlier, result]).then(() => {
    if (busy.get(key) === ended) busy.delete(key);
  });
  busy.set(key, ended);
  return result;
}

/** The parser's own message would quote the data. */
function parse<Data>(json: string): Data {
  try {
    return JSON.parse(json);
  } catch {
    throw new Error('The stored text is damaged');
  }
}

/** The agenda entries of earlier versions: each names its attendee and serves no one else. */
const SPARED = ['myagenda'];

/**
 * Removes what the device holds of the event and of the attendee. A device that was asked to open
 * another event keeps the launch values, which name the new one; with `keepsEvent` they stay in any case.
 */
export async function removeLocalData({ beforeReload = false, keepsEvent = false } = {}): Promise<void> {
  const launchedEvent = getQueryString('id');
  const heldEvent = getHeldEventId() ?? launchedEvent;
  const endsSession = loggedIn();
  setAppConfiguration(null);
  setAppManifest(null);
  while (writing.size > 0) await Promise.all(writing.values());
  closed = beforeReload;

  clearLocalStorage({ keepsLaunchValues: keepsEvent || heldEvent !== launchedEvent });
  await Promise.all([shell.files ? removeFiles(heldEvent) : clearDatabase(endsSession), removeCaches()]);
}

export function clearLocalStorage({ keepsLaunchValues }: { keepsLaunchValues: boolean }) {
  const spared = keepsLaunchValues ? [...SPARED, ...Object.values(STORED_LAUNCH_VALUES)] : SPARED;
  for (const key of Object.keys(localStorage)) {
    if (!isWaiting(key) && !spared.some((beginning) => key.startsWith(beginning))) localStorage.removeItem(key);
  }
}

async function removeFiles(eventId: string) {
  try {
    await FileHelper.removeAppFiles(eventId);
  } catch (error) {
    await MessageBox.alert('', `Unable to remove stored data - ${escapeHtml(String(error))}`).answered;
  }
}

async function clearDatabase(endsSession: boolean) {
  await componentDatabase.clear({ endsSession }).catch((error) => logFailure('Emptying the component database', error));
}

/** Other attendees' photos are among the pictures. Only secure pages have such caches. */
async function removeCaches() {
  if (!('caches' in window)) return;
  const removals = ['event-pictures', EVENT_LINK_CACHE].map((name) => caches.delete(name));
  await Promise.all(removals).catch((error) => logFailure('Removing the event’s pictures and link', error));
}
