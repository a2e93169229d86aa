import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import type { Page } from 'playwright';
import type { Venue } from '../../e2e/attendees';
import { type Bench, bestOf } from './hall';

/** The app may take half as long again as a page that only shows the same home screen. */
const BEYOND_COPY = 1.5;

/** Opens the event as an attendee does, first with an empty device and then again. */
export const benchStart: Bench = async (hall) => {
  const page = await hall.arrive();
  const kilobytes = (await untilHome(page)).scriptBytes / 1024;
  const copy = await serveCopy(page);
  await page.context().close();

  const [coldCopy, warmCopy, cold, warm] = await bestOf(async () => [
    ...(await startsOf(hall, 'Static copy of the home screen', copy.address)),
    ...(await startsOf(hall, 'Home screen', hall.platform.link)),
  ]);
  copy.close();
  if (!coldCopy || !warmCopy || !cold || !warm) return [];
  return [
    { what: 'Compressed script before the first screen', value: kilobytes, unit: 'KB', atMost: 150 },
    coldCopy,
    { ...cold, atMost: coldCopy.value * BEYOND_COPY },
    warmCopy,
    { ...warm, atMost: warmCopy.value * BEYOND_COPY },
  ];
};

/** For the service worker to keep what it wants to keep. */
const SETTLING_MS = 1500;

async function startsOf(hall: Venue, what: string, address: string) {
  const page = await hall.arrive('about:blank');
  await page.addInitScript(NOTE_HOME);
  await page.goto(address);
  const cold = await untilHome(page);
  await page.waitForTimeout(SETTLING_MS);
  await page.reload();
  const warm = await untilHome(page);
  await page.context().close();
  return [
    { what: `${what}, cold`, value: cold.time },
    { what: `${what}, warm`, value: warm.time },
  ];
}

const HOME = '#viewport:not(.disable-click) #home button';

/** Notes when the first frame with a usable home screen has been drawn. */
const NOTE_HOME = `requestAnimationFrame(function look() {
  if (document.querySelector('${HOME}')) setTimeout(() => performance.mark('home'));
  else requestAnimationFrame(look);
})`;

async function untilHome(page: Page) {
  await page.locator(HOME).first().waitFor();
  await page.evaluate(() => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve))));
  return page.evaluate(() => {
    const time = performance.getEntriesByName('home')[0]?.startTime ?? performance.now();
    const scripts = performance
      .getEntriesByType('resource')
      .filter(({ name, startTime }) => name.endsWith('.js') && startTime < time) as PerformanceResourceTiming[];
    return { time, scriptBytes: scripts.reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0) };
  });
}

/** The page as it stands, without its scripts. Styles, fonts and pictures still come from the platform. */
async function serveCopy(page: Page) {
  const { origin } = new URL(page.url());
  const html = (await page.content()).replace(/<script.*?<\/script>|<link rel="modulepreload".*?>/gs, '');
  const server = createServer(async ({ url }, response) => {
    if (url === '/') return response.writeHead(200, { 'content-type': 'text/html' }).end(html);
    const reply = await fetch(origin + url);
    const headers = ['content-type', 'cache-control'].map((name) => [name, reply.headers.get(name) ?? '']);
    response.writeHead(reply.status, Object.fromEntries(headers)).end(Buffer.from(await reply.arrayBuffer()));
  });
  await once(server.listen(0, '127.0.0.1'), 'listening');
  return { address: `http://localhost:${(server.address() as AddressInfo).port}/`, close: () => server.close() };
}
