/*
 * Takes an event from its manifest to its data. The manifest comes first, because the version
 * warning, the configuration's id and the data checks all depend on it. The configuration is
 * loaded only when the one at hand doesn't belong to that manifest, and one promise for it feeds
 * both the answer to the caller and the data checks. Those checks run on unawaited, so the answer
 * tells of the manifest and the configuration, not of the data.
 */
import { getAppConfiguration, getMessage, isNative } from '../../core/app';
import { logFailure } from '../../core/log';
import * as MessageBox from '../../core/MessageBox';
import { updateFailed } from '../../core/moments';
import { platformIsSilent } from '../../core/offline/connection';
import type { MobileAppManifest } from '../../core/records';
import { afterFirstScreen } from '../../core/waiting/firstScreen';
import { endsInTime } from '../../core/waiting/patience';
import { isConfigurationOf, loadConfiguration, loadManifest, orNewer } from '../../data/configuration';
import { checkAttendeeData, checkForDataUpdates } from '../../data/download/download';
import { getHeldEventId } from '../../data/launchedEvent';
import { RestFailure } from '../../data/rest';
import { shell } from '../../shell/shell';
import { escapeHtml } from '../../ui/Markup';
import { checkForNewComponentsRequiringLogin } from '../attendeeData';
import { forgetStoredEvent, versionCompare } from '../NativeAppHelper';

/**
 * At a start: brings the manifest and the configuration, and sets the downloads of the data going. Answers, as markup,
 * what has failed.
 */
export async function updateEvent(): Promise<string | null> {
  let manifest: MobileAppManifest;
  try {
    manifest = await loadManifest();
  } catch (error) {
    logFailure('Loading the manifest', error);
    forgetMissing(error);
    if (getAppConfiguration()) platformIsSilent();
    return getMessage('UnableToConnectToServer', 'Unable to connect to server') + reasonOf(error);
  }
  // A deleted event gives the same null as a success, but nothing further is loaded for it.
  if (manifest.EventDeleted) return null;
  warnOfOldVersion(manifest.MinAppVersion);

  const configured = isConfigurationOf(manifest) ? Promise.resolve(null) : updateConfiguration(manifest);
  checkData(manifest, configured);
  return configured;
}

/**
 * Only a failure with a status adds its message, escaped because the answer is markup.
 */
const reasonOf = (error: unknown) =>
  error instanceof RestFailure && error.status ? `: ${escapeHtml(error.message)}` : '';

const MISSING = [404, 410];

/** A phone whose event code leads nowhere asks for another one. A lost answer says nothing about the code. */
function forgetMissing(error: unknown) {
  // A failure without a status counts as 0, which is not in the list, so the stored event survives
  // a lost answer. A 404, or an error that is no RestFailure, drops it, but only while no event is
  // held on the device.
  const isMissing = !(error instanceof RestFailure) || MISSING.includes(error.status ?? 0);
  if (isMissing && getHeldEventId() === null) forgetStoredEvent();
}

async function updateConfiguration({ ConfigurationStorageId }: MobileAppManifest) {
  try {
    await loadConfiguration(ConfigurationStorageId);
  } catch (error) {
    logFailure('Loading the configuration', error);
    forgetMissing(error);
    if (getAppConfiguration()) updateFailed.reach();
    return getMessage('UnableToLoadApplicationPreferences', 'Unable to load application preferences');
  }
  // The wait is bounded, so a slow check for components that need a sign-in can't hold up the
  // start.
  await endsInTime(checkForNewComponentsRequiringLogin());
  return null;
}

/** The components that the device knows have their data checked even if the configuration doesn't come. */
async function checkData(manifest: MobileAppManifest, configured: Promise<unknown>) {
  // When the configuration is slow, the known components are checked meanwhile. Both are awaited
  // before the second round below, which therefore runs with the configuration settled.
  if (!(await endsInTime(configured))) {
    await Promise.all([checkForDataUpdates(orNewer(manifest)), configured]);
  }
  // Megabytes may have changed.
  const shown = afterFirstScreen();
  // Not awaited: attendee data waits for the first screen, while the event's data check starts now
  // and is handed the same promise.
  shown.then(() => checkAttendeeData(orNewer(manifest)));
  await checkForDataUpdates(orNewer(manifest), shown);
}

async function warnOfOldVersion(needed: string | null) {
  if (!isNative() || needed === null) return;
  const { number } = await shell.appVersion();
  // Only -1, an installed version below the needed one, leads to the warning; an equal or newer
  // one passes.
  if (versionCompare(number, needed) !== -1) return;
  MessageBox.alert('Warning', 'To access all the features of this app, you will need to update to the latest version.');
}
