import { getAppConfiguration, getMessage, type LaunchValues } from '../../core/app';
import { loggedIn } from '../../core/attendee';
import { getMobileAppPreferences } from '../../core/event';
import { logFailure } from '../../core/log';
import * as MessageBox from '../../core/MessageBox';
import type { MobileAppPreferences } from '../../core/records';
import { endsInTime } from '../../core/waiting/patience';
import { underMask } from '../../core/waiting/underMask';
import { getPublication } from '../../data/blobs';
import { removeLocalData } from '../../data/ComponentDataHelper';
import { readCachedConfiguration } from '../../data/configuration';
import { isPassing } from '../../data/rest';
import { escapeHtml } from '../../ui/Markup';
import { stateOfEvent, tellWhy } from './closing';

/** The device holds one event at a time, and a link may lead to another one. */

/** Ends when the link has been followed. */
export let linkFollowed: Promise<unknown> = Promise.resolve();

/** Who has an event to go on with doesn't wait long for where the link leads. */
export async function followLink(following: Promise<unknown>, { hasEvent }: { hasEvent: boolean }) {
  linkFollowed = following;
  await underMask<unknown>(() => (hasEvent ? endsInTime(following) : following));
}

/**
 * Forgets the event that the device holds, once it is certain that the other one can open in its place. Only a reload
 * follows then. Answers false when the attendee stays, and knows why.
 */
export async function makeRoomFor(event: LaunchValues): Promise<boolean> {
  if (!getAppConfiguration()) await readCachedConfiguration();
  const preferences = await preferencesOf(event);
  if (!preferences || (loggedIn() && !(await wantsToLeaveFor(preferences)))) return false;
  await removeLocalData({ beforeReload: true });
  return true;
}

/** Null, once the attendee has been told, for an event that can't open now. */
async function preferencesOf(event: LaunchValues) {
  try {
    const { manifest, configuration } = await getPublication(event);
    const state = stateOfEvent(manifest, configuration.MobileAppPreferences);
    if (state === 'open') return configuration.MobileAppPreferences;
    await tellWhy(state, configuration.MobileAppPreferences).answered;
  } catch (error) {
    logFailure('Looking for the event of a link', error);
    const text = isPassing(error)
      ? getMessage('UnableToConnectToServer', 'Unable to connect to server')
      : getMessage('LinkWithoutEvent', 'This link leads to no event');
    await MessageBox.alert(getMessage('Error', 'Error'), text).answered;
  }
  return null;
}

function wantsToLeaveFor({ ApplicationName }: MobileAppPreferences) {
  const here = escapeHtml(getMobileAppPreferences()?.ApplicationName ?? '');
  return MessageBox.confirm(escapeHtml(ApplicationName), `Open this event? You leave ${here} and are signed out.`);
}
