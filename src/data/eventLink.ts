import { getQueryString, STORED_LAUNCH_VALUES } from '../core/app';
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
  const eventSlug = getQueryString('eventSlug');
  if (!hasCaches() || !eventSlug) return;
  const launchValues = new URLSearchParams(
    Object.keys(STORED_LAUNCH_VALUES).map((name) => [name, getQueryString(name)]),
  );
  const cache = await caches.open(EVENT_LINK_CACHE);
  if ((await cache.keys()).length > 0) return;
  await cache.put(`/${encodeURIComponent(eventSlug)}`, new Response(String(launchValues)));
}

export async function forgetEventLink() {
  if (hasCaches()) await caches.delete(EVENT_LINK_CACHE).catch((error) => logFailure('Forgetting a link', error));
}

/** Adds the launch values of the event that the device holds, if it holds one, to the page's address. */
export async function returnToHeldEvent() {
  if (!hasCaches()) return;
  try {
    const [link] = await (await caches.open(EVENT_LINK_CACHE)).matchAll();
    if (!link) return;
    const address = new URL(location.href);
    for (const [name, value] of new URLSearchParams(await link.text())) address.searchParams.set(name, value);
    history.replaceState(history.state, '', address);
  } catch (error) {
    logFailure('Reading the event’s link', error);
  }
}
