import { getAppConfiguration, getMessage, isNative } from '../../core/app';
import { getComponent } from '../../core/Helper';
import { logFailure } from '../../core/log';
import * as MessageBox from '../../core/MessageBox';
import { audienceChanged, componentDataStored } from '../../core/moments';
import type { LoginResponse, MobileAppManifest } from '../../core/records';
import { underMask } from '../../core/underMask';
import { getComponentBlob } from '../blobs';
import { storeComponentData, whileDownloading } from '../ComponentDataHelper';
import { loadManifest } from '../configuration';
import { chooseDownloads, chooseSecureDownloads, type Download, findKey } from './chooseDownloads';
import { addPushTag, removePushTag } from './pushTags';

/** Keeps the cache in step with the event's blobs. */

const heldBlob = (componentId: string) => `DataStorageId-${componentId}`;

/**
 * Whether the component's data in the cache comes from this blob. It does only once the data is stored,
 * so whatever went wrong on the way is tried again at the next start.
 */
export function holds(componentId: string, storageId: string) {
  return localStorage.getItem(heldBlob(componentId)) === storageId;
}

/** Downloads what has changed since it was last stored. */
export async function checkForDataUpdates(manifest: MobileAppManifest): Promise<void> {
  const configuration = getAppConfiguration();
  if (!configuration) return;
  const { downloads, refused } = chooseDownloads(manifest, configuration, { isNative: isNative(), holds });
  for (const { Id } of refused) removePushTag(Id);
  for (const { component } of downloads) addPushTag(component.Id);
  audienceChanged.reach();
  if (downloads.length === 0) return;

  const complete = await underMask(() => downloadAll(downloads));
  if (!complete) MessageBox.alert(getMessage('Error'), getMessage('UnableToLoadComponentData'));
}

/** The same behind the screen, for an app that was away. Answers which components had new data. */
export async function downloadChanges() {
  const manifest = await loadManifest();
  const configuration = getAppConfiguration();
  if (!configuration) return { changed: [], isComplete: true };
  const { downloads } = chooseDownloads(manifest, configuration, { isNative: isNative(), holds });
  return { changed: downloads.map(({ component }) => component), isComplete: await downloadAll(downloads) };
}

/** After a sign-in: downloads and decrypts what this attendee may see. Ends when all of it is there. */
export async function addSecureComponentData(reply: LoginResponse): Promise<void> {
  const configuration = getAppConfiguration();
  if (!configuration?.UserDetails) return;
  checkAttendeeData();
  const complete = await downloadAll(chooseSecureDownloads(configuration, { isNative: isNative(), holds }));
  if (!complete) MessageBox.alert(getMessage('Error'), getMessage('UnableToLoadSecureComponentData'));
  await storeOwnData(reply);
  addPushTag(configuration.UserDetails.Id);
  audienceChanged.reach();
}

/** Data made for this attendee alone comes in replies, not in blobs. */
export async function storeOwnData({ ComponentData }: LoginResponse) {
  for (const { ComponentId, Name, Data } of ComponentData ?? []) {
    if (!getComponent(ComponentId)) continue;
    addPushTag(ComponentId);
    if (Data === null) continue;
    await storeComponentData(`${Name}-${ComponentId}`, Data).catch((error) => logFailure(`Storing ${Name}`, error));
  }
}

/** Answers whether everything arrived. */
async function downloadAll(downloads: Download[]) {
  const results = await Promise.allSettled(downloads.map(download));
  for (const result of results) {
    if (result.status === 'rejected') logFailure('Loading component data', result.reason);
  }
  return results.every(({ status }) => status === 'fulfilled');
}

/** Brings one component's data. What was cached before stays until the new data is stored. */
export async function download({ component, storageId }: Download) {
  const name = `${component.ComponentDataField}-${component.Id}`;
  const key = findKey(getAppConfiguration()?.UserDetails, component.Id);
  await once(storageId, () =>
    whileDownloading(name, async () => {
      await storeComponentData(name, await getComponentBlob(storageId, key));
      localStorage.setItem(heldBlob(component.Id), storageId);
    }),
  );
  componentDataStored.reach(component.Type);
}

const running = new Map<string, Promise<void>>();

/** A start and a sign-in can want the same blob at the same time. */
function once(storageId: string, work: () => Promise<void>) {
  const current = running.get(storageId) ?? work().finally(() => running.delete(storageId));
  running.set(storageId, current);
  return current;
}

const ATTENDEE_CHECK_MS = 300_000;
let areAttendeesFollowed = false;

/**
 * Looks for a changed attendee list now and every five minutes, while someone is signed in. Whoever has just read
 * the manifest hands it over, which saves the first look a request.
 */
export function checkAttendeeData(manifest?: MobileAppManifest): void {
  if (!getAppConfiguration()?.UserDetails) return;
  if (!areAttendeesFollowed) setInterval(processCheckAttendeeData, ATTENDEE_CHECK_MS);
  areAttendeesFollowed = true;
  processCheckAttendeeData(manifest);
}

async function processCheckAttendeeData(manifest?: MobileAppManifest) {
  try {
    const { AttendeesStorageId } = manifest ?? (await loadManifest());
    const password = getAppConfiguration()?.UserDetails?.AttendeesDataKey?.Key;
    if (!password || localStorage.getItem('AttendeesStorageId') === AttendeesStorageId) return;
    await once(AttendeesStorageId, async () => {
      await storeComponentData('AttendeeData', await getComponentBlob(AttendeesStorageId, password));
      localStorage.setItem('AttendeesStorageId', AttendeesStorageId);
    });
  } catch (error) {
    logFailure('Checking the attendee list', error);
  }
}
