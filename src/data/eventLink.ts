import { getAppManifest, getQueryString, LAUNCH_VALUES, launchValues } from '../core/app';
import { logFailure } from '../core/log';

/**
 * The link that attendees are given is a short one, which the platform answers with the event's launch values. The
 * device keeps that answer: for the service worker (`vite.config.ts`), and for an address that names no event.
 */
export const EVENT_LINK_CACHE = 'event-link';

/** Only secure pages have caches. */
const hasCaches = () => 'caches' in window;

/** Only the link that brought the event: a later one may be forged, and would lead astray for good. */
export async function keepEventLink() {
  if (hasCaches() && (await (await caches.open(EVENT_LINK_CACHE)).keys()).length === 0) await writeEventLink();
}

/** The event's data has come by this link, and the platform has let the attendee in: it is right, unlike the first one. */
export async function renewEventLink() {
  if (hasCaches() && getAppManifest()) await writeEventLink();
}

/** The earlier one goes last: the app may be closed at any moment, and would find no way back to its event. */
async function writeEventLink() {
  const event = launchValues();
  if (!event.eventSlug) return;
  const cache = await caches.open(EVENT_LINK_CACHE);
  const path = `/${encodeURIComponent(event.eventSlug)}`;
  await cache.put(path, new Response(String(new URLSearchParams(event))));
  for (const { url } of await cache.keys()) if (new URL(url).pathname !== path) await cache.delete(url);
}

export async function forgetEventLink() {
  if (hasCaches()) await caches.delete(EVENT_LINK_CACHE).catch((error) => logFailure('Forgetting a link', error));
}

/** Opens the event that the device holds, if it holds one, in place of the one that the page's address names. */
export async function returnToHeldEvent() {
  const link = await readEventLink();
  if (link) setAddress(link);
}

/** For an address that names no event, or names the held one but has lost a part of its link on the way. */
export async function completeLink() {
  const id = getQueryString('id');
  const missing = LAUNCH_VALUES.filter((name) => !getQueryString(name));
  const link = missing.length > 0 ? await readEventLink() : null;
  if (link && (!id || id === link.get('id')) && missing.some((name) => link.get(name))) setAddress(link, location.href);
}

export async function readEventLink() {
  if (!hasCaches()) return null;
  try {
    const [link] = await (await caches.open(EVENT_LINK_CACHE)).matchAll();
    return link ? new URLSearchParams(await link.text()) : null;
  } catch (error) {
    logFailure('Reading the event’s link', error);
    return null;
  }
}

/** Whatever else another link has brought stays only for who passes its address. */
export function setAddress(link: URLSearchParams, base = location.pathname) {
  const address = new URL(base, location.href);
  for (const [name, value] of link) address.searchParams.set(name, value);
  history.replaceState(history.state, '', address);
}
