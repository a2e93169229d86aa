import { getQueryString, hasStoredEvent, LAUNCH_VALUES, type LaunchValues, STORED_LAUNCH_VALUES } from '../core/app';
import { dropLaunchToken, dropParameter, removeParameterFromUrl, startAnew } from '../core/device/deepLinks';
import * as MessageBox from '../core/MessageBox';
import { remember } from '../core/remember';
import { settings } from '../core/settings';
import { tellFailure, underMask } from '../core/waiting/underMask';
import { readEventLink } from '../data/eventLink';
import { send } from '../data/rest';
import { reloadPage } from '../ui/layers/browserBack';
import { leaveFor, readHeldEventId } from './opening/otherEvent';
import { waitForLink } from './opening/waitForLink';

/** What an event code stands for: which event it is and where its data lies. */
interface NativeAppContext {
  AttendeeAppConfigurationId: string;
  EventSlug: string;
  Slug: string;
  BlobUri: string;
  PublicBlobUri: string | null;
}

const LOOKUP_TIMEOUT_MS = 30_000;

/** Answers null for a code that belongs to no event. */
export async function findEvent(appCode: string): Promise<LaunchValues | null> {
  const query = new URLSearchParams({ appCode: appCode.replace('#', '__') });
  if (settings.IsCustomApp && !settings.IsSingleEventCustomApp) {
    query.set('nativeAttendeeAppBrandId', settings.NativeAttendeeAppBrandId);
  }
  const address = `${settings.AttendeeAppNativeAppWebApiUri}nativeapp/fetch?${query}`;
  const headers = { 'Content-Type': 'application/json' };
  const { data } = await send<{ data: NativeAppContext | null }>(address, { headers }, LOOKUP_TIMEOUT_MS, (reply) =>
    reply.json(),
  );
  if (!data) return null;
  return {
    id: data.AttendeeAppConfigurationId,
    eventSlug: data.EventSlug,
    slug: data.Slug,
    blobUri: data.BlobUri,
    publicBlobUri: String(data.PublicBlobUri),
  };
}

/** From now on the app opens this event whenever its address names none. */
export function storeEvent(event: LaunchValues) {
  for (const name of LAUNCH_VALUES) localStorage.setItem(STORED_LAUNCH_VALUES[name], event[name]);
}

/** A phone that was killed may have lost the last minute of its local storage, and its event with it. */
export async function recallEvent() {
  const link = hasStoredEvent() ? null : await readEventLink();
  if (link) storeEvent(Object.fromEntries(link) as LaunchValues);
}

/** The next start asks for an event code again. */
export function forgetStoredEvent() {
  for (const key of Object.values(STORED_LAUNCH_VALUES)) localStorage.removeItem(key);
}

/** Follows an event code in the address. Whatever comes of it, the app goes on with the event that it knows then. */
export async function checkLaunch() {
  const appCode = getQueryString('appCode');
  if (!appCode) return;
  const invitation = LAUNCH_VALUES.reduce(removeParameterFromUrl, location.href);
  const lookUp = followCode(appCode, invitation);
  await ((await readHeldEventId()) ? waitForLink(lookUp) : underMask(() => lookUp));
}

async function followCode(appCode: string, invitation: string) {
  try {
    const event = await findEvent(appCode);
    if (!event) return MessageBox.alert('Error', 'Invalid App Code');
    const held = await readHeldEventId();
    if (held === null || held === event.id) return storeEvent(event);
    const start = () => {
      storeEvent(event);
      return reloadPage(invitation);
    };
    await leaveFor({ event, start });
    dropParameter('appCode');
    dropLaunchToken(); // which is for that event
  } catch (error) {
    tellFailure({ what: 'Looking up the event code', text: 'Unable to connect to server' }, error);
  }
}

/**
 * Reloads a running app, to show changes or to open a component: without the splash, and without looking for
 * changes right afterwards.
 */
export function reloadApp() {
  remember('supressSplash', 'yes');
  remember('resumeReload', 'yes');
  remember('lastResumeReload', new Date().toString());
  startAnew();
}

/**
 * Compares dotted versions by their numbers: 1 when `left` is higher, -1 when it is lower. Answers
 * false when one of them is no text.
 */
export function versionCompare(left: unknown, right: unknown): -1 | 0 | 1 | false {
  if (typeof left !== 'string' || typeof right !== 'string') return false;
  const a = left.split('.').map(valueOfPart);
  const b = right.split('.').map(valueOfPart);
  for (let part = 0; part < Math.max(a.length, b.length); part++) {
    const [ours = 0, theirs = 0] = [a[part], b[part]];
    if (ours > theirs) return 1;
    if (ours < theirs) return -1;
  }
  return 0;
}

const valueOfPart = (part: string) => (part ? Number.parseInt(part, 10) : 0);
