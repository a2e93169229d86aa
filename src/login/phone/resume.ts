import { hasStoredEvent } from '../../core/app';
import { launchURL } from '../../core/device/deepLinks';
import { logFailure } from '../../core/log';
import { takeMark } from '../../core/remember';
import { delay } from '../../core/waiting/delay';
import { underBriefMask } from '../../core/waiting/underMask';
import { loadManifest } from '../../data/configuration';
import { checkOrganisation } from './organisationSignIn';
import { showReloadAppNotification } from './ReloadQuestion';

/** After a reload the event is as new as it can be. */
const FRESH_MS = 10_000;

/** Looks, when the attendee comes back to the app, whether the event has changed meanwhile. */
export async function onResume() {
  // When a link brought the app back, the phone reports the link only after the resume.
  await delay();
  if (launchURL !== null || !hasStoredEvent()) return;
  // Scanner and camera leave a mark: the attendee comes back from there, not from elsewhere.
  if (takeMark('scanning') || takeMark('photoCapturing') || isFresh()) return;

  const manifest = await readManifest();
  if (!manifest) return;
  const isOutdated = manifest.ConfigurationStorageId !== localStorage.getItem('ConfigurationStorageId');
  if (isOutdated && !manifest.AppCommunicationUpdate) showReloadAppNotification();
  else await checkOrganisation();
}

function isFresh() {
  return Date.now() - Date.parse(localStorage.getItem('lastResumeReload') ?? '') < FRESH_MS;
}

async function readManifest() {
  try {
    return await underBriefMask(() => loadManifest());
  } catch (error) {
    logFailure('Looking for changes of the event', error);
    return null;
  }
}
