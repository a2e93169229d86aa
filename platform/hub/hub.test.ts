/*
 * Runs the hub's client in real browsers against a started platform. The client script is bundled
 * once and put into a bare page of the platform's origin, where it appears as the global `device`.
 * The tests then break the connection in several ways, and poll the platform for group members and
 * the pages for what they have heard, since reconnecting takes its time.
 */
import { fileURLToPath } from 'node:url';
import { type Browser, chromium, type Page } from 'playwright';
import { build, type Rollup } from 'vite';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { chromium as chromiumPath } from '../../scripts/chromium.mjs';
import type { Account } from '../EventContent';
import { type Platform, startPlatform } from '../startPlatform';

/**
 * Exists only inside the pages: code given to `evaluate` may use it, the test itself may not.
 */
declare const device: typeof import('./testDevice');

/**
 * Replaced when the first test restarts the platform, so `afterAll` closes the latest one.
 */
let platform: Platform;
let browser: Browser;
let script: string;

beforeAll(async () => {
  [platform, browser, script] = await Promise.all([
    startPlatform(),
    chromium.launch({ executablePath: chromiumPath() }),
    deviceScript(),
  ]);
});
afterAll(() => Promise.all([browser.close(), platform.close()]));

async function deviceScript() {
  const entry = fileURLToPath(new URL('testDevice.ts', import.meta.url));
  // An `iife` bundle leaves its exports in a global of the given name.
  const lib = { entry, name: 'device', formats: ['iife' as const] };
  const built = await build({ configFile: false, logLevel: 'warn', build: { write: false, target: 'es2022', lib } });
  const [{ output }] = built as [Rollup.RollupOutput];
  return output[0].code;
}

/** The attendee is signed in on it, but its live connection not open yet. */
async function deviceOf({ email, password }: Account): Promise<Page> {
  // A context of its own gives each device separate cookies and storage, even for the same
  // attendee.
  const page = await (await browser.newContext()).newPage();
  // A small answer from the right origin, so that the script's requests count as the platform's
  // own.
  await page.goto(`${platform.origin}/signalr/ping`);
  await page.addScriptTag({ content: script });
  const { eventSlug, slug, configuration } = platform.event;
  const action = `/api/Login/Login?eventSlug=${eventSlug}&slug=${slug}`;
  await page.evaluate((given) => device.signIn(...given), [action, { email, password }, configuration] as const);
  return page;
}

test('every device finds back to its groups and hears each message once', async () => {
  const [ida, mateo] = platform.event.accounts as [Account, Account];
  const everybody = platform.event.configuration.MobileAppPreferences.EventId;
  const idasStars = `favoriteItems_${ida.details.Id}`;
  const devices = await Promise.all([deviceOf(ida), deviceOf(ida), deviceOf(mateo)]);
  const [phone] = devices;

  for (const page of devices) {
    // Two screens want the same group and event, and the first closes after the second has begun.
    // Its stopping must not take either from the one that stays.
    await page.evaluate((groupId) => {
      const closedScreen = [device.listen('sessionsUpdated'), device.live.follow({ groupId })];
      device.listen('sessionsUpdated');
      device.listen('favoriteItemsUpdated');
      device.live.follow({ groupId });
      for (const stop of closedScreen) stop();
      return device.live.createConnection();
    }, idasStars);
  }
  const star = (itemId: string) =>
    phone.evaluate((fields) => device.live.send('favoriteItemsUpdated', fields), {
      groupId: idasStars,
      itemId,
      enabled: true,
      itemType: 'Session',
    });
  const members = () => [everybody, idasStars].map((groupId) => platform.hub.members(groupId).length);
  const heard = () => Promise.all(devices.map((page) => page.evaluate(() => device.heard)));

  // Mateo follows Ida's group too, but is refused: three devices are in the event's group and two
  // in hers.
  await expect.poll(members).toEqual([3, 2]);
  await star('a star');
  platform.hub.dropAll();
  // Sent right after the sockets were cut, so it has to reach the devices once they return.
  platform.hub.send(everybody, 'sessionsUpdated', { ItemId: 'said while the network was away' });
  const onPhone = ['said while the network was away'];
  const onLaptop = ['a star', ...onPhone];
  // The phone doesn't hear its own star, as the sender is left out in a personal group. Exact
  // lists also show that nothing arrives twice.
  await expect.poll(heard).toEqual([onPhone, onLaptop, onPhone]);

  await platform.close();
  // On the same port, because the open pages go on trying the address they know.
  platform = await startPlatform({ port: Number(new URL(platform.origin).port) });
  await expect.poll(members).toEqual([3, 2]);
  await star('another star');
  platform.hub.send(everybody, 'sessionsUpdated', { ItemId: 'the end' });
  onPhone.push('the end');
  onLaptop.push('another star', 'the end');
  await expect.poll(heard).toEqual([onPhone, onLaptop, onPhone]);
}, 60_000);

test('a start without a network is made good as soon as there is one', async () => {
  const [ida] = platform.event.accounts as [Account];
  const ownGroup = `meetingHubCall_${ida.details.Id}`;
  const page = await deviceOf(ida);
  // Offline before the first attempt, so that there is no earlier connection to resume.
  await page.context().setOffline(true);
  await page.evaluate((groupId) => {
    device.live.follow({ groupId });
    return device.live.createConnection();
  }, ownGroup);

  await page.context().setOffline(false);
  await expect.poll(() => platform.hub.members(ownGroup)).toHaveLength(1);
}, 30_000);
