import { getQueryString, LAUNCH_VALUES, launchValues } from '../core/app';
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
  const event = launchValues();
  if (!hasCaches() || !event.eventSlug) return;
  const cache = await caches.open(EVENT_LINK_CACHE);
  if ((await cache.keys()).length > 0) return;
  await cache.put(`/${encodeURIComponent(event.eventSlug)}`, new Response(String(new URLSearchParams(event))));
}

/** The platform has let the attendee in by this link: it is right, whatever the first one was. */
export async function renewEventLink() {
  await forgetEventLink();
  await keepEventLink();
}

export async function forgetEventLink() {
  if (hasCaches()) await caches.delete(EVENT_LINK_CACHE).catch((error) => logFailure('Forgetting a link', error));
}

/** Opens the event that the device holds, if it holds one, in place of the one that the page's address names. */
export async function returnToHeldEvent() {
  const link = await readEventLink();
  if (link) followFromHere(link);
}

/** For an address that names no event, or names the held one but has lost a part of its link on the way. */
export async function completeLink() {
  if (LAUNCH_VALUES.every(getQueryString)) return;
  const link = await readEventLink();
  if (link && ['', link.get('id')].includes(getQueryString('id'))) followFromHere(link);
}

async function readEventLink() {
  if (!hasCaches()) return null;
  try {
    const [link] = await (await caches.open(EVENT_LINK_CACHE)).matchAll();
    return link ? new URLSearchParams(await link.text()) : null;
  } catch (error) {
    logFailure('Reading the event’s link', error);
    return null;
  }
}

function followFromHere(link: URLSearchParams) {
  const address = new URL(location.href);
  for (const [name, value] of link) address.searchParams.set(name, value);
  history.replaceState(history.state, '', address);
}
