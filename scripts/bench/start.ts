import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import type { BrowserContext, Page } from 'playwright';
import type { Venue } from '../../e2e/attendees';
import { type Bench, bestOf, type Figure } from './hall';

/** How many times as long as a page that only shows the same home screen the app may take. */
const BEYOND_COPY = 1.6;

/** Opens the event as an attendee does, with an empty device (cold) and for the third time (warm). */
export const benchStart: Bench = async (hall) => {
  const page = await open(await newDevice(hall), hall.platform.link);
  const { scriptBytes, built } = await untilHome(page);
  const kilobytes = scriptBytes / 1024;
  const copy = await serveCopy(page, built);
  await page.context().close();

  const figures = await bestOf(async () => [
    ...(await startsOf(hall, 'Static copy', copy.address)),
    ...(await startsOf(hall, 'Home screen', hall.platform.link)),
  ]);
  copy.close();
  const ofCopy = figures.slice(0, figures.length / 2);
  const sideBySide = ofCopy.flatMap((copied, index) => {
    const own = figures[ofCopy.length + index] as Figure;
    return [copied, own.what.endsWith(COMPLETE) ? { ...own, atMost: copied.value * BEYOND_COPY } : own];
  });
  return [
    { what: 'Compressed script before the first screen', value: kilobytes, unit: 'KB', atMost: 150 },
    ...sideBySide,
  ];
};

/** A page's first frame has neither icons nor pictures, and the wrong letters. */
const COMPLETE = 'with fonts and pictures';

/** For the page to load undisturbed, and for the service worker to keep what it wants to keep. */
const SETTLING_MS = 2000;

async function newDevice(hall: Venue) {
  const device = (await hall.arrive('about:blank')).context();
  await device.addInitScript(NOTE_HOME);
  return device;
}

/** In a window of its own: a page that is only reloaded still has its fonts and pictures unpacked. */
async function open(device: BrowserContext, address: string) {
  const page = await device.newPage();
  await page.goto(address);
  return page;
}

async function startsOf(hall: Venue, what: string, address: string) {
  const device = await newDevice(hall);
  const first = await open(device, address);
  const cold = await untilHome(first);
  const heldAddress = first.url();
  await first.close();
  // At a script's second run the browser puts its compiled form away, once.
  const second = await open(device, heldAddress);
  await untilHome(second);
  await second.close();
  const warm = await untilHome(await open(device, heldAddress));
  await device.close();
  return [
    { what: `${what}, cold, first frame`, value: cold.first },
    { what: `${what}, cold, ${COMPLETE}`, value: cold.complete },
    { what: `${what}, warm, first frame`, value: warm.first },
    { what: `${what}, warm, ${COMPLETE}`, value: warm.complete },
  ];
}

const HOME = '#viewport:not(.disable-click) #home button';

/**
 * Notes when a usable home screen is built, when it is first on the display, and when nothing is missing from it. Only
 * the browser knows when a frame has got there: it tells that of a dot which is drawn with it.
 */
const NOTE_HOME = `{
  globalThis.shownAt = {};
  new PerformanceObserver((seen) => {
    for (const { identifier, renderTime } of seen.getEntries()) shownAt[identifier] = renderTime;
  }).observe({ type: 'element' });
  const note = (name) => {
    const dot = Object.assign(document.createElement('p'), { elementTiming: name, textContent: '.' });
    dot.style.cssText = 'position: fixed; top: 0; z-index: 9999; font: 10px monospace';
    document.body.append(dot);
  };
  const hasGround = () => {
    const address = getComputedStyle(document.querySelector('.homeScreenContainer')).backgroundImage.split('"')[1];
    return !address || performance.getEntriesByName(address).length > 0;
  };
  const hasPictures = () => hasGround() && [...document.images].every(({ complete }) => complete);
  const awaited = new Map([
    ['first', () => true],
    ['complete', () => document.body.offsetHeight >= 0 && [...document.fonts].every(({ status }) => status !== 'loading') && hasPictures()],
  ]);
  requestAnimationFrame(function look() {
    for (const [name, isThere] of document.querySelector('${HOME}') ? awaited : []) {
      shownAt.built ??= performance.now();
      if (isThere() && awaited.delete(name)) note(name);
    }
    if (awaited.size > 0) requestAnimationFrame(look);
  });
}`;

async function untilHome(page: Page) {
  await page.waitForTimeout(SETTLING_MS);
  await page.waitForFunction('shownAt.complete');
  const { built, first, complete } = await page.evaluate<Record<'built' | 'first' | 'complete', number>>('shownAt');
  const scriptBytes = await page.evaluate((time) => {
    const scripts = performance
      .getEntriesByType('resource')
      .filter(({ name, startTime }) => name.endsWith('.js') && startTime < time) as PerformanceResourceTiming[];
    return scripts.reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0);
  }, built);
  return { built, first, complete, scriptBytes };
}

/** The page as it stands, without its scripts. Styles, fonts and pictures still come from the platform. */
async function serveCopy(page: Page, builtAt: number) {
  // The styles of other screens and the adverts that are out of sight have come since, and would hold up the copy only.
  await page.evaluate((time) => {
    for (const link of document.querySelectorAll<HTMLLinkElement>('link[rel=stylesheet]')) {
      if (performance.getEntriesByName(link.href).every(({ startTime }) => startTime > time)) link.remove();
    }
    for (const advert of document.querySelectorAll('#advertpanel .carousel__page:not(:first-child)')) advert.remove();
  }, builtAt);
  const { origin } = new URL(page.url());
  const html = (await page.content()).replace(
    /<script.*?<\/script>|<p elementtiming.*?<\/p>|<link rel="modulepreload".*?>/gs,
    '',
  );
  // Kept, so that the copy's files don't come by two hops.
  const files = new Map<string, ReturnType<typeof fetchFile>>();
  const server = createServer(async ({ url = '' }, response) => {
    if (url === '/') return response.writeHead(200, { 'content-type': 'text/html' }).end(html);
    const file = files.get(url) ?? fetchFile(origin + url);
    files.set(url, file);
    const { status, headers, content } = await file;
    response.writeHead(status, headers).end(content);
  });
  await once(server.listen(0, '127.0.0.1'), 'listening');
  return { address: `http://localhost:${(server.address() as AddressInfo).port}/`, close: () => server.close() };
}

async function fetchFile(address: string) {
  const reply = await fetch(address);
  const headers = ['content-type', 'cache-control'].map((name) => [name, reply.headers.get(name) ?? '']);
  return {
    status: reply.status,
    headers: Object.fromEntries(headers),
    content: Buffer.from(await reply.arrayBuffer()),
  };
}
