import { getAppConfiguration, getMessage, type LaunchValues } from '../../core/app';
import { loggedIn } from '../../core/attendee';
import { getMobileAppPreferences } from '../../core/event';
import { logFailure } from '../../core/log';
import * as MessageBox from '../../core/MessageBox';
import type { MobileAppPreferences } from '../../core/records';
import { getConfigurationBlob, getManifestBlob } from '../../data/blobs';
import { readCachedConfiguration } from '../../data/configuration';
import type { NextEvent } from '../../data/endSession';
import { getHeldEventId } from '../../data/launchedEvent';
import { RestFailure } from '../../data/rest';
import { escapeHtml } from '../../ui/Markup';
import { signOut } from '../Login';
import { stateOfEvent, tellWhy } from './closing';
import { hasWaited } from './waitForLink';

/** The device holds one event at a time, and a link may lead to another one. */

/** The event whose data lies on the device. */
export async function readHeldEventId() {
  const cached = getAppConfiguration() ?? (await readCachedConfiguration());
  return cached?.Origin?.AttendeeAppId ?? getHeldEventId();
}

/**
 * Gives up the event that the device holds, once it is certain that the other one can open in its place. Returns only
 * when the attendee stays, and knows why.
 */
export async function leaveFor(next: NextEvent): Promise<'stays' | 'unreachable'> {
  const preferences = await preferencesOf(next.event);
  if (typeof preferences === 'string') return preferences;
  // A guest is asked too once the known event has opened: a form may be half filled in.
  if ((!loggedIn() && !hasWaited) || (await wantsToLeaveFor(preferences))) await signOut(next);
  return 'stays';
}

/** Of an event that can open now. Otherwise the attendee has been told why not. */
async function preferencesOf(event: LaunchValues): Promise<MobileAppPreferences | 'stays' | 'unreachable'> {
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
    if (!isMissing) return 'unreachable';
  }
  return 'stays';
}

function wantsToLeaveFor({ ApplicationName }: MobileAppPreferences) {
  const here = escapeHtml(getMobileAppPreferences()?.ApplicationName ?? '');
  const leaving = loggedIn() ? `You leave ${here} and are signed out.` : `You leave ${here}.`;
  return MessageBox.confirm(escapeHtml(ApplicationName), `Open this event? ${leaving}`);
}
