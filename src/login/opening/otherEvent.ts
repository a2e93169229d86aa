import { getAppConfiguration, getMessage, type LaunchValues } from '../../core/app';
import { loggedIn } from '../../core/attendee';
import { getMobileAppPreferences } from '../../core/event';
import { logFailure } from '../../core/log';
import * as MessageBox from '../../core/MessageBox';
import type { MobileAppPreferences } from '../../core/records';
import { endsInTime } from '../../core/waiting/patience';
import { underMask } from '../../core/waiting/underMask';
import { getConfigurationBlob, getManifestBlob } from '../../data/blobs';
import { readCachedConfiguration } from '../../data/configuration';
import { getHeldEventId } from '../../data/launchedEvent';
import { RestFailure } from '../../data/rest';
import { escapeHtml } from '../../ui/Markup';
import { signOut } from '../Login';
import { stateOfEvent, tellWhy } from './closing';

/** The device holds one event at a time, and a link may lead to another one. */

/** The event whose data lies on the device. */
export async function readHeldEventId() {
  const cached = getAppConfiguration() ?? (await readCachedConfiguration());
  return cached?.Origin?.AttendeeAppId ?? getHeldEventId();
}

/** True once the attendee has waited long enough for where the link leads: the known event opens at once. */
export let hasWaited = false;

export async function waitForLink(following: Promise<unknown>) {
  hasWaited = !(await underMask(() => endsInTime(following)));
}

/**
 * Gives up the event that the device holds, once it is certain that the other one can open in its place: then `start`
 * opens that one. Returns only when the attendee stays, and knows why.
 */
export async function leaveFor(event: LaunchValues, start: () => Promise<never>): Promise<void> {
  const preferences = await preferencesOf(event);
  if (preferences && (!loggedIn() || (await wantsToLeaveFor(preferences)))) await signOut(start);
}

/** Null, once the attendee has been told, for an event that can't open now. */
async function preferencesOf(event: LaunchValues): Promise<MobileAppPreferences | null> {
  try {
    const manifest = await getManifestBlob(event);
    const configuration = manifest.EventDeleted
      ? null
      : await getConfigurationBlob(manifest.ConfigurationStorageId, event);
    const state = stateOfEvent(manifest, configuration?.MobileAppPreferences);
    if (configuration && state === 'open') return configuration.MobileAppPreferences;
    await tellWhy(state, configuration?.MobileAppPreferences).answered;
  } catch (error) {
    logFailure('Looking for the event of a link', error);
    const isMissing = !(error instanceof RestFailure) || error.status === 404;
    const text = isMissing
      ? getMessage('LinkWithoutEvent', 'This link leads to no event')
      : getMessage('UnableToConnectToServer', 'Unable to connect to server');
    await MessageBox.alert(getMessage('Error', 'Error'), text).answered;
  }
  return null;
}

function wantsToLeaveFor({ ApplicationName }: MobileAppPreferences) {
  const here = escapeHtml(getMobileAppPreferences()?.ApplicationName ?? '');
  return MessageBox.confirm(escapeHtml(ApplicationName), `Open this event? You leave ${here} and are signed out.`);
}
