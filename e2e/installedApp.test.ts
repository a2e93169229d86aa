/*
 * Builds the phone version of the app once against two running platforms, then drives it in a
 * browser as an installed phone would. One test opens an event by its code and moves to the other
 * platform's event by an invitation; the other goes from a refused Bluetooth permission to a
 * check-in by beacon. Both platforms have to be up before the build runs, because their origins go
 * into it as environment values. The browser, the platforms and the build folder serve both tests
 * and are removed at the end.
 */
import { execFile } from 'node:child_process';
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { type Browser, type Page, chromium as playwright } from 'playwright';
import { afterAll, beforeAll, expect, it } from 'vitest';
import type { CreateEvent } from '../platform/EventContent';
import { demoEvent } from '../platform/event/demoEvent';
import { meetingsFeature } from '../platform/features/meetings/meetingsFeature';
import { type Platform, startPlatform } from '../platform/startPlatform';
import { launchOptions } from '../scripts/chromium.mjs';
import { accountOf, press, signIn } from './attendees';
import { InstalledPhone } from './InstalledPhone';

/** The build is made here: it has to know the platforms' addresses. */
const BUILD_MS = 300_000;

/** In which the entrance knows attendees by its beacon alone. */
const eventOf =
  (changes: { appCode: string; eventSlug: string }): CreateEvent =>
  (options) => {
    // The spread is shallow: the code and the slug win over those of the demo event, while the
    // edits below reach into the configuration object that demoEvent returned.
    const event = { ...demoEvent(options), ...changes };
    const { MobileAppPreferences, MobileAppComponents } = event.configuration;
    MobileAppPreferences.SplashImage = '';
    const entrance = MobileAppComponents.find(({ Type }) => Type === 'AutoEventCheckIn');
    // Without such a component, Object() gives an empty object and Object.assign throws on its
    // missing method, so the set-up fails here and not later in a test.
    Object.assign(Object(entrance).AutoEventCheckInMethod, { CheckInWithQrCode: false });
    return event;
  };

let app: string;
let browser: Browser;
let first: Platform;
let second: Platform;

beforeAll(async () => {
  // None of the four needs another, so they start together. The results follow the order of the
  // array, not that of completion.
  [app, browser, first, second] = await Promise.all([
    mkdtemp(join(tmpdir(), 'phone-')),
    playwright.launch(launchOptions(['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream'])),
    startPlatform({ letsPhonesIn: true, event: eventOf({ appCode: 'FIRST', eventSlug: 'first' }) }),
    startPlatform({ letsPhonesIn: true, event: eventOf({ appCode: 'SECOND', eventSlug: 'second' }) }),
  ]);
  for (const platform of [first, second]) platform.stateOf(meetingsFeature).clearTheHour();
  const origins = [first.origin, second.origin];
  const build = ['vite', 'build', '--mode', 'phone', '--outDir', app, '--emptyOutDir', '--minify', 'false'];
  // No shell is involved, so the folder needs no quoting. A failing build rejects, and no test
  // runs.
  await promisify(execFile)('npx', build, {
    env: {
      ...process.env,
      NODE_ENV: 'production', // not the tests' own
      VITE_AttendeeAppNativeAppWebApiUri: `${first.origin}/native/`,
      VITE_EventDataUris: origins.map((origin) => `${origin}/blobs`).join(),
      VITE_TrustedHosts: origins.map((origin) => new URL(origin).host).join(),
      VITE_FontServiceUri: `${first.origin}/fonts`,
      VITE_HubCookie: 'true',
    },
  });
}, BUILD_MS);
afterAll(async () => {
  await browser.close();
  await Promise.all([first.close(), second.close(), rm(app, { recursive: true })]);
});

/** For whom the phone gets pushes, from the next time on that it says so. */
async function nextTags(page: Page) {
  // Sees only requests sent after this call, so one that has already gone out is missed.
  const request = await page.waitForRequest(/notifications\/register/);
  return new URL(request.url()).searchParams.get('tags')?.split(',') ?? [];
}

/** Signed in as Ida, with this component open. */
async function openFirstEvent(phone: InstalledPhone, component: string) {
  const page = await phone.open();
  await page.locator('#appCodeField').fill('FIRST');
  await press(page, 'Submit');
  // Tapped while still signed out: the sign-in comes in between, and the heading shows that the
  // app then went on to the component.
  await page.getByRole('button', { name: component }).click();
  await signIn(page);
  await page.getByRole('heading', { name: component, level: 1 }).waitFor();
  return page;
}

it('opens an event by its code, and another one by an invitation, with that one’s pushes only', async () => {
  const phone = await InstalledPhone.start(browser, app);
  const page = await openFirstEvent(phone, 'My Agenda');
  const ida = accountOf(first, 'Ida').details.Id;
  const isKnownLive = () => first.hub.audience({ hub: 'virtualAttendeeRelayHub' }).some((c) => c.contactId === ida);
  await expect.poll(isKnownLive).toBe(true);

  // The platform that knows all codes takes its time, and the first event opens once more.
  await page.route(/fetch\?appCode=SECOND/, async (route) => {
    await new Promise((answer) => setTimeout(answer, 4000));
    // The app asks the first platform about any code. The answer is fetched from the second one
    // and handed back under the address that the app had asked.
    const address = route.request().url().replace(first.origin, second.origin);
    await route.fulfill({ response: await route.fetch({ url: address }) });
  });
  const mateo = accountOf(second, 'Mateo');
  const url = `attendee://open?appCode=SECOND&attendeeAppToken=${mateo.token}`;
  await phone.announce(page, 'App appUrlOpen', { url });
  await press(page, 'Yes');
  // Each try waits for another registration, so an early one that still names Ida only leads to
  // the next try.
  await expect.poll(() => nextTags(page)).toContain(mateo.details.Id);
  await page.getByRole('button', { name: 'Log out' }).waitFor();

  await page.close();
  const notification = { id: '1', data: { componentId: 'News', itemId: '' } };
  // The tap comes while no page is open, and the page opened next has to show the component it
  // names.
  await phone.announce(page, 'PushNotifications pushNotificationActionPerformed', { actionId: 'tap', notification });
  await (await phone.open()).getByRole('heading', { name: 'News', level: 1 }).waitFor();
}, 120_000);

it('notices the beacon at the entrance once it may use Bluetooth', async () => {
  const phone = await InstalledPhone.start(browser, app);
  phone.allowsBluetooth = false;
  const page = await openFirstEvent(phone, 'Arrive');
  await page.getByRole('button', { name: 'Try again' }).waitFor(); // It has asked, and was refused.
  phone.allowsBluetooth = true;
  await press(page, 'Try again');
  // Announced before the app scans, the beacon could go unheard.
  await expect.poll(() => phone.isScanning).toBe(true);
  const sent = '0215 7C0A51E24D1B4E579B602F8E5D3A9C41 0001 0001 C5';
  await phone.announce(page, 'BluetoothLe onScanResult', { manufacturerData: { 76: sent } });
  await press(page, 'Check In');
}, 60_000);
