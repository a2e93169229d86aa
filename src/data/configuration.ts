import { untracked } from '@preact/signals';
import { getAppConfiguration, getAppManifest, getQueryString, setAppConfiguration, setAppManifest } from '../core/app';
import { logFailure } from '../core/log';
import { jsonOf } from '../core/outsideData';
import { guid } from '../core/random';
import type { MobileAppConfiguration, MobileAppManifest, UserDetails } from '../core/records';
import { remember } from '../core/remember';
import { secondsAhead } from '../core/time/secondsAhead';
import { Turns } from '../core/waiting/Turns';
import { getConfigurationBlob, getManifestBlob } from './blobs';
import { clearLocalStorage, getComponentData, storeComponentData } from './ComponentDataHelper';
import { areDatabasesSilent } from './cache/openDatabase';
import { endingRefusedSession } from './endSession';
import { holdEvent } from './launchedEvent';
import { fitMembers } from './stores/componentList';

/** Brings the manifest and the event's configuration to the device and keeps them there. */

const STORAGE_ID = 'MobileAppConfiguration';
/** The same in the local storage and in the configuration, from one wipe to the next. */
const WIPE_STAMP = 'wipeStamp';

const manifests = new Turns();
const configurations = new Turns();
/** Of the attendee's record. What changes on this device outdates the answers that are still on their way. */
export const attendees = new Turns();

export async function loadManifest(): Promise<MobileAppManifest> {
  const isInTurn = manifests.begin();
  const manifest = await endingRefusedSession(getManifestBlob());
  if (!manifest) throw new Error('An empty manifest');
  if (isInTurn()) setAppManifest(manifest);
  return orNewer(manifest);
}

/** For whoever has waited with a manifest in hand: another one may have come meanwhile. */
export const orNewer = (manifest: MobileAppManifest) => untracked(getAppManifest) ?? manifest;

/** Downloads the configuration; whoever is signed in stays signed in. */
export async function loadConfiguration(storageId: string): Promise<void> {
  const isInTurn = configurations.begin();
  const downloaded = await endingRefusedSession(getConfigurationBlob(storageId));
  if (!isInTurn()) return;
  fitMembers(downloaded);
  const previous = current();
  const configuration = {
    ...downloaded,
    UserDetails: (previous ?? downloaded).UserDetails ?? null,
    Origin: {
      // A late answer to an event code may have changed the launch values: the attendee stays with their own event.
      AttendeeAppId: previous?.Origin?.AttendeeAppId ?? getQueryString('id'),
      ConfigurationStorageId: storageId,
      WipeStamp: previous?.Origin?.WipeStamp ?? localStorage.getItem(WIPE_STAMP) ?? guid(),
    },
  };
  setAppConfiguration(configuration);
  // Nobody waits for the disk: a configuration that doesn't reach it is downloaded again.
  save().then((isKept) => isKept && remember('lastupdated', new Date().toString()));
}

export const isConfigurationOf = ({ ConfigurationStorageId }: MobileAppManifest) =>
  current()?.Origin?.ConfigurationStorageId === ConfigurationStorageId;

/** The local storage reaches the disk late: a killed browser brings back what the last wipe had removed from it. */
export function finishLastWipe(cached: MobileAppConfiguration | null) {
  if (areDatabasesSilent()) return; // nobody knows whether there was one
  const stamp = localStorage.getItem(WIPE_STAMP);
  if (stamp !== null && stamp !== cached?.Origin?.WipeStamp) clearLocalStorage({ keepsLaunchValues: true });
  if (cached?.Origin) remember(WIPE_STAMP, cached.Origin.WipeStamp);
}

export async function readCachedConfiguration(): Promise<MobileAppConfiguration | null> {
  const cached = await getComponentData<MobileAppConfiguration>(STORAGE_ID);
  if (cached) setAppConfiguration(cached);
  return cached;
}

/** What the platform doesn't know. */
const KEPT_ON_DEVICE = ['SessionId', 'dnd'];

/**
 * The device's own mark of the check-in holds against a record that was made before it, and against no other. Of a
 * check-in that is on its way the platform says nothing.
 */
function newerMarks(earlier: UserDetails, record: UserDetails) {
  const madeAt = Date.parse(record.ServerUtc ?? '') - (earlier.ServerTimeDiff ?? 0) * 1000;
  const isNewer = !record.CheckInDate && new Date(earlier.CheckInDate ?? 0).getTime() > madeAt;
  return isNewer ? ['CheckInDate', 'ProccessingCheckIn'] : ['ProccessingCheckIn'];
}

/**
 * Signs the attendee in on this device: survives a restart from now on. For the attendee who is signed
 * in already it takes the platform's newer record, which was asked for at `askedAt`.
 */
export async function setUserDetails(userDetails: UserDetails, askedAt = Date.now()): Promise<void> {
  fitMembers(userDetails);
  const earlier = current()?.UserDetails;
  const ServerTimeDiff = secondsAhead(userDetails.ServerUtc, askedAt, earlier?.ServerTimeDiff);
  const names = earlier?.Id === userDetails.Id ? [...KEPT_ON_DEVICE, ...newerMarks(earlier, userDetails)] : [];
  const kept = Object.entries(earlier ?? {}).filter(([name, value]) => names.includes(name) && value !== null);
  await replaceUserDetails({ ...userDetails, ...Object.fromEntries(kept), ServerTimeDiff });
}

/** Changes members of the signed-in attendee and keeps the change. */
export async function changeUserDetails(change: Partial<UserDetails>): Promise<void> {
  const userDetails = current()?.UserDetails;
  attendees.outdate();
  if (userDetails) await replaceUserDetails({ ...userDetails, ...change });
}

async function replaceUserDetails(userDetails: UserDetails) {
  const configuration = current();
  if (!configuration) throw new Error('No event to sign in to');
  setAppConfiguration({ ...configuration, UserDetails: userDetails });
  await save();
}

/** Read without following: changing the record inside an effect must not start the effect again. */
const current = () => untracked(getAppConfiguration);

let nextWrite: Promise<boolean> | undefined;
let lastWrite: Promise<unknown> = Promise.resolve();

/** Answers whether the record is kept. Changes made while it is being written share the write after it. */
function save(): Promise<boolean> {
  nextWrite ??= lastWrite.then(() => {
    nextWrite = undefined;
    return write();
  });
  lastWrite = nextWrite;
  return nextWrite;
}

/** Two windows can have two events open. The device belongs to the one that was kept last, and first to who is signed in. */
async function write() {
  const configuration = current();
  let [isKept, isTaken] = [false, false];
  /** By another window. Signing out wipes; nobody does it by writing. */
  const isSignedIn = (kept: string) => {
    isTaken = Boolean(jsonOf<MobileAppConfiguration>(kept)?.UserDetails);
    return isTaken;
  };
  try {
    const unless = configuration?.UserDetails ? undefined : isSignedIn;
    await storeComponentData(STORAGE_ID, JSON.stringify(configuration), { unless });
    isKept = !isTaken;
  } catch (error) {
    logFailure('Keeping the configuration', error);
  }
  if (!isTaken) {
    holdEvent(getQueryString('id'));
    if (configuration?.Origin) remember(WIPE_STAMP, configuration.Origin.WipeStamp);
  }
  return isKept;
}
