import { getAppConfiguration, getMessage, isNative } from '../../core/app';
import { getComponent } from '../../core/event';
import { logFailure } from '../../core/log';
import * as MessageBox from '../../core/MessageBox';
import { audienceChanged, componentDataStored, eventChanged, updateFailed } from '../../core/moments';
import type { LoginResponse, MobileAppConfiguration, MobileAppManifest } from '../../core/records';
import { remember } from '../../core/remember';
import { endsInTime } from '../../core/waiting/patience';
import { storeComponentData, whileDownloading } from '../ComponentDataHelper';
import { isConfigurationOf, loadConfiguration, loadManifest, orNewer } from '../configuration';
import { chooseDownloads, chooseSecureDownloads, type Device, type Download, findKey } from './chooseDownloads';
import { dataNameOf, heldBlob, storeBlob } from './heldBlobs';
import { addPushTag, removePushTag } from './pushTags';

/** Keeps the cache in step with the event's blobs. */

async function describeDevice({ MobileAppComponents }: MobileAppConfiguration): Promise<Device> {
  const withData = MobileAppComponents.filter(({ ComponentDataField }) => ComponentDataField);
  const blobs = await Promise.all(withData.map((component) => heldBlob(dataNameOf(component))));
  const held = new Map(withData.map(({ Id }, index) => [Id, blobs[index]]));
  return { isNative: isNative(), holds: (componentId, storageId) => held.get(componentId) === storageId };
}

/**
 * Downloads what has changed since it was last stored, once `notBefore` has come. Lists show what they have meanwhile,
 * or wait for their own.
 */
export async function checkForDataUpdates(manifest: MobileAppManifest, notBefore?: Promise<unknown>): Promise<void> {
  const configuration = getAppConfiguration();
  if (!configuration) return;
  const { downloads, refused } = chooseDownloads(manifest, configuration, await describeDevice(configuration));
  for (const { Id } of refused) removePushTag(Id);
  for (const { component } of downloads) addPushTag(component.Id);
  audienceChanged.reach();
  if (await downloadAll(downloads, notBefore)) return;
  MessageBox.alert(getMessage('Error'), getMessage('UnableToLoadComponentData'));
  updateFailed.reach();
}

/** The same without a word, for an app that was away. Answers which components had new data. */
export async function downloadChanges() {
  const manifest = await loadManifest();
  if (!manifest.EventDeleted) checkAttendeeData(manifest);
  const [hasConfiguration, data] = await Promise.all([followConfiguration(manifest), downloadData(manifest)]);
  // A new configuration may have brought components with it.
  const more =
    hasConfiguration && data.isComplete ? await downloadData(orNewer(manifest)) : { changed: [], isComplete: false };
  return { changed: [...data.changed, ...more.changed], isComplete: more.isComplete };
}

/** Answers whether the app has the manifest's configuration now. */
async function followConfiguration(manifest: MobileAppManifest) {
  if (!manifest.EventDeleted && isConfigurationOf(manifest)) return true;
  const known = componentIds();
  try {
    if (!manifest.EventDeleted) await loadConfiguration(manifest.ConfigurationStorageId);
  } catch (error) {
    logFailure('Loading the configuration', error);
    return false;
  }
  eventChanged.reach(componentIds().some((id) => !known.includes(id)));
  return true;
}

const componentIds = () => getAppConfiguration()?.MobileAppComponents.map(({ Id }) => Id) ?? [];

async function downloadData(manifest: MobileAppManifest) {
  const configuration = getAppConfiguration();
  if (!configuration || manifest.EventDeleted) return { changed: [], isComplete: true };
  const { downloads } = chooseDownloads(manifest, configuration, await describeDevice(configuration));
  return { changed: downloads.map(({ component }) => component), isComplete: await downloadAll(downloads) };
}

/** After a sign-in: downloads and decrypts what this attendee may see. What takes long arrives after the end. */
export async function addSecureComponentData(reply: LoginResponse): Promise<void> {
  const configuration = getAppConfiguration();
  if (!configuration?.UserDetails) return;
  checkAttendeeData();
  const downloads = chooseSecureDownloads(configuration, await describeDevice(configuration));
  await endsInTime(downloadSecure(downloads));
  await storeOwnData(reply);
  addPushTag(configuration.UserDetails.Id);
  audienceChanged.reach();
}

async function downloadSecure(downloads: Download[]) {
  if (await downloadAll(downloads)) return;
  MessageBox.alert(getMessage('Error'), getMessage('UnableToLoadSecureComponentData'));
  updateFailed.reach();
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
async function downloadAll(downloads: Download[], notBefore?: Promise<unknown>) {
  const results = await Promise.allSettled(downloads.map((wanted) => download(wanted, notBefore)));
  for (const result of results) {
    if (result.status === 'rejected') logFailure('Loading component data', result.reason);
  }
  return results.every(({ status }) => status === 'fulfilled');
}

/** Brings one component's data. What was cached before stays until the new data is stored. */
export async function download({ component, storageId }: Download, notBefore?: Promise<unknown>) {
  const name = dataNameOf(component);
  const key = findKey(getAppConfiguration()?.UserDetails, component.Id);
  await once(storageId, () => whileDownloading(name, () => storeBlob(name, storageId, key, notBefore)));
  componentDataStored.reach(component.Type);
}

const running = new Map<string, Promise<void>>();

/** A start and a sign-in can want the same blob at the same time. */
function once(storageId: string, work: () => Promise<void>) {
  const current = running.get(storageId) ?? work().finally(() => running.delete(storageId));
  running.set(storageId, current);
  return current;
}

/** Whoever has just read the manifest hands it over, which saves a request. */
export async function checkAttendeeData(manifest?: MobileAppManifest): Promise<void> {
  const password = getAppConfiguration()?.UserDetails?.AttendeesDataKey?.Key;
  if (!password) return;
  try {
    const { AttendeesStorageId } = manifest ?? (await loadManifest());
    if ((await heldBlob('AttendeeData')) === AttendeesStorageId) return;
    await once(AttendeesStorageId, () => storeBlob('AttendeeData', AttendeesStorageId, password));
    remember('AttendeesStorageId', AttendeesStorageId);
  } catch (error) {
    logFailure('Checking the attendee list', error);
  }
}
