import { logFailure } from '../core/log';

/** What takes longer to load is not waited for. */
const PATIENCE_MS = 60_000;

/** Browsers note no more than 250 files by themselves, and on slow Wi-Fi many more come before the service worker. */
const MOST_FILES = 2000;
export const noteFirstVisit = () => performance.setResourceTimingBufferSize(MOST_FILES);

/**
 * On the first visit the event's pictures and font load before the service worker is there to keep them. What the page
 * began to load before it took over is kept here, so that a first visit is enough to have the event offline.
 */
export async function keepFirstVisit() {
  const worker = navigator.serviceWorker;
  if (!worker.controller) {
    await new Promise((resolve) => worker.addEventListener('controllerchange', resolve, { once: true }));
  }
  const takenOver = performance.now();
  const observer = new PerformanceObserver((loaded) => {
    const missed = loaded.getEntries().filter(({ startTime }) => startTime <= takenOver);
    for (const entry of missed as PerformanceResourceTiming[]) void keep(entry);
  });
  observer.observe({ type: 'resource', buffered: true });
  setTimeout(() => observer.disconnect(), PATIENCE_MS);
}

/** The caches and what belongs in them are those of the service worker (`vite.config.ts`). */
async function keep({ name: address, initiatorType }: PerformanceResourceTiming) {
  const { origin, hostname, pathname } = new URL(address);
  if (origin === location.origin && pathname.startsWith('/assets/')) return; // kept with the app itself
  const isFont = hostname.startsWith('fonts.') || pathname.startsWith('/fonts/');
  if (!isFont && initiatorType !== 'img' && initiatorType !== 'css') return;
  try {
    const reply = await fetch(address, { mode: isFont ? 'cors' : 'no-cors' });
    const cache = await caches.open(isFont ? 'event-fonts' : 'event-pictures');
    if (reply.ok || reply.type === 'opaque') await cache.put(address, reply);
  } catch (error) {
    logFailure('Keeping a picture or a font', error);
  }
}
