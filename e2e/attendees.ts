import { type Browser, type BrowserContextOptions, type Page, chromium as playwright } from 'playwright';
import type { Account } from '../platform/EventContent';
import { demoEvent } from '../platform/event/demoEvent';
import { meetingsFeature } from '../platform/features/meetings/meetingsFeature';
import { type Platform, type PlatformOptions, startPlatform } from '../platform/startPlatform';
import { launchOptions } from '../scripts/chromium.mjs';

export const PHONE: BrowserContextOptions = {
  viewport: { width: 390, height: 844 },
  isMobile: true,
  hasTouch: true,
  reducedMotion: 'reduce',
};

const VENUE_ZONE = 'Europe/Copenhagen';

/** An event and the people who use its app, each with a device of their own. */
export interface Venue {
  platform: Platform;
  /** A new device. Its first page is open at the address, by default the event's link. */
  arrive(address?: string, device?: BrowserContextOptions): Promise<Page>;
  close(): Promise<void>;
}

interface VenueOptions {
  /** Left out unless asked for: a journey would only wait for it. */
  splash?: boolean;
  size?: Pick<PlatformOptions, 'attendees' | 'sessions' | 'documents' | 'exhibitors'>;
  moreFeatures?: PlatformOptions['moreFeatures'];
  /** In place of the built app: slower to start, but a page can import its modules. */
  fromSources?: boolean;
  /** For a journey about who is in which room: encoding video for each other is most of its work. */
  withoutCameras?: boolean;
}

export async function openVenue({
  splash = false,
  size,
  moreFeatures,
  fromSources,
  withoutCameras,
}: VenueOptions = {}): Promise<Venue> {
  const [platform, browser] = await Promise.all([
    startPlatform({
      ...size,
      moreFeatures,
      app: fromSources ? 'dev' : 'built',
      event(options) {
        const event = demoEvent(options);
        if (!splash) event.configuration.MobileAppPreferences.SplashImage = '';
        return event;
      },
    }),
    launchBrowser(withoutCameras ? 0 : 1),
  ]);
  // Meetings that start by themselves would say so over whatever a journey is doing.
  platform.stateOf(meetingsFeature).clearTheHour();
  return {
    platform,
    async arrive(address = platform.link, device = PHONE) {
      const page = await (await browser.newContext({ timezoneId: VENUE_ZONE, ...device })).newPage();
      await page.goto(address);
      return page;
    },
    async close() {
      await browser.close();
      await platform.close();
    },
  };
}

/** Every device has a microphone and so many cameras, and lets the app use them. */
const launchBrowser = (cameras: number): Promise<Browser> =>
  playwright.launch(
    launchOptions([`--use-fake-device-for-media-stream=device-count=${cameras}`, '--use-fake-ui-for-media-stream']),
  );

/** Who can sign in, by first name. */
export function accountOf({ event }: Platform, firstName: 'Ida' | 'Mateo' | 'Greta' | 'Noor'): Account {
  const account = event.accounts.find(({ details }) => details.FirstName === firstName);
  if (!account) throw new Error(`The demo event has no account for ${firstName}.`);
  return account;
}

/** The event's link that signs its reader in. */
export const linkFor = (platform: Platform, { token }: Account) => `${platform.link}?attendeeAppToken=${token}`;

export const press = (page: Page, button: string) => page.getByRole('button', { name: button, exact: true }).click();

/** The page that takes taps: the latest of the open card, or of what covers it. */
export const onTop = (page: Page) => page.locator('.page:not([inert], [inert] *, .card:not(.card--shown) *)');

/** However many pages lie below. */
export const back = (page: Page) => onTop(page).locator('.backButton').click();

export const IDA = { email: 'ida@example.com', password: 'canopy' };

/** Fills in the sign-in form that is on screen. */
export async function signIn(page: Page, { email, password } = IDA) {
  await page.locator('#emailTextField').fill(email);
  await page.locator('#passwordTextField').fill(password);
  await page.locator('#logInButton').click();
}

/** The devices in this group hear nothing of what happens meanwhile, as after a long time without a network. */
export async function whileAway({ hub }: Platform, groupId: string, meanwhile: () => Promise<unknown>) {
  for (const device of hub.members(groupId)) device.groups.clear();
  await meanwhile();
  hub.dropAll();
}

/** All that the app keeps in the device's local storage and in its cache, as one text. */
export const keptOn = (page: Page) =>
  page.evaluate(async () => {
    const open = indexedDB.open('componentDatas');
    await new Promise((resolve) => open.addEventListener('success', resolve));
    const rows = open.result.transaction('componentData').objectStore('componentData').getAll();
    await new Promise((resolve) => rows.addEventListener('success', resolve));
    return [...Object.values(localStorage), ...rows.result.map(({ data }) => data)].join();
  });
