import { getQueryString } from '../../core/app';
import { logFailure } from '../../core/log';
import * as MessageBox from '../../core/MessageBox';
import { pushReceived } from '../../core/moments';
import { isOnline } from '../../core/offline/connection';
import { remember } from '../../core/remember';
import { settings } from '../../core/settings';
import { Turns } from '../../core/waiting/Turns';
import { getPushTags } from '../../data/download/pushTags';
import { RestFailure, send } from '../../data/rest';
import { shell } from '../../shell/shell';
import { escapeHtml } from '../../ui/Markup';

/** Tells the platform on which phone, and for whom, its pushes should arrive. */

const REGISTRATION_ID = 'nativeapp-RegistrationId';
const TIMEOUT_MS = 30_000;
const RETRY_MS = 10_000;
/** An app that was just brought back by a tapped notification settles first. */
const SETTLING_MS = 1000;

export async function startPush() {
  try {
    await shell.push?.start({
      onRegistration,
      onNotification: (push) => setTimeout(() => pushReceived.reach(push), SETTLING_MS),
      onError: (reason) => MessageBox.alert('Push Notification Error', escapeHtml(reason)),
    });
  } catch (error) {
    logFailure('Starting the push service', error);
  }
}

/** At the first start the phone's id comes late: the event's data may be there already. */
function onRegistration(id: string) {
  const isKnown = localStorage.getItem(REGISTRATION_ID) === id;
  remember(REGISTRATION_ID, id);
  if (!isKnown && getQueryString('id')) registerDevice();
}

let registering: Promise<void> | undefined;
let nextTry: ReturnType<typeof setTimeout> | undefined;
const registrations = new Turns();

/** One at a time, and of those that wait only the last: the platform keeps the tags that arrive last. */
export function registerDevice() {
  clearTimeout(nextTry);
  const isInTurn = registrations.beginAnew();
  registering = Promise.resolve(registering).then(() => (isInTurn() ? register(isInTurn) : undefined));
  return registering;
}

async function register(isInTurn: () => boolean) {
  const registrationId = localStorage.getItem(REGISTRATION_ID);
  if (!registrationId) return;
  if (!isOnline()) return tryLater();
  const query = addressed(registrationId, { tags: getPushTags() });
  if (shell.platform === 'Android') query.set('platform', 'gcm');
  try {
    await tellPlatform('register', query);
  } catch (error) {
    logFailure('Registering for pushes', error);
    if (!isInTurn()) return;
    if (error instanceof RestFailure && error.status === null) return tryLater();
    MessageBox.alert('Error', 'Unable to register for push notifications');
  }
}

/** Nobody can do anything about a lost network, and everybody sees it. */
function tryLater() {
  clearTimeout(nextTry);
  nextTry = setTimeout(registerDevice, RETRY_MS);
}

/** Whoever signs in on this phone next must not get this attendee's pushes. */
export async function deleteDeviceRegistration() {
  clearTimeout(nextTry);
  registrations.outdate();
  const registrationId = localStorage.getItem(REGISTRATION_ID);
  if (!registrationId) return;
  shell.push?.unregister().catch((error) => logFailure('Leaving the push service', error));
  try {
    await tellPlatform('removeregistration', addressed(registrationId));
  } catch (error) {
    const reason = escapeHtml(error instanceof Error ? error.message : String(error));
    await MessageBox.alert('', `Unable to remove device registration - ${reason}`).answered;
  }
}

function addressed(registrationId: string, details = {}) {
  const query = new URLSearchParams({ registrationId, ...details });
  if (settings.IsCustomApp) query.set('customAppId', settings.CustomAppId);
  return query;
}

async function tellPlatform(action: 'register' | 'removeregistration', query: URLSearchParams) {
  const address = `${settings.AttendeeAppNativeAppWebApiUri}notifications/${action}?${query}`;
  await send(address, { headers: { 'Content-Type': 'application/json' } }, TIMEOUT_MS, async () => {});
}
