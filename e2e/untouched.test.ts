/*
 * Checks that a page left open catches up by itself when something changes on the platform. Each
 * journey changes what is published or the state of a feature, rings the page's own long timers
 * instead of waiting for them, and looks for the result on the same page, without loading it
 * again. The journeys share one venue and run in order, so what one has published is still there
 * for the next. The one that sets a closing date stands last, since nothing here takes that date
 * back.
 */
import type { Page } from 'playwright';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { meetingsFeature } from '../platform/features/meetings/meetingsFeature';
import { DAY_MS, MINUTE_MS } from '../src/core/time/wallClock';
import { accountOf, back, linkFor, onTop, openVenue, press, type Venue } from './attendees';

declare const window: Window & { fewMinutesPass(): void };

/** A laptop on which the app stays open, while others change what it shows. */

let venue: Venue;
beforeAll(async () => {
  venue = await openVenue();
});
afterAll(() => venue.close());

const FEW_MINUTES_MS = 300_000;

/** Nobody waits for them: the page's timers of that length, or a multiple of it, ring on demand. */
async function arrive(link: string) {
  // An init script runs only in documents that are loaded after it was added, so the page starts
  // empty and goes to the link once its timers are watched.
  const page = await venue.arrive('about:blank');
  await page.addInitScript((period) => {
    const setTimer = window.setInterval;
    const looks = new Set<() => void>();
    const noted = (look: TimerHandler, ms?: number, ...rest: unknown[]) => {
      // Lengths of 300,000 and 600,000 ms are noted, 60,000 is not. A length of 0 has to be ruled
      // out first, as its remainder is 0 too.
      if (ms && ms % period === 0) looks.add(look as () => void);
      return setTimer(look, ms, ...rest);
    };
    const fewMinutesPass = () => {
      for (const look of looks) look();
    };
    Object.assign(window, { setInterval: noted, fewMinutesPass });
  }, FEW_MINUTES_MS);
  await page.goto(link);
  return page;
}

const arriveAsIda = () => arrive(linkFor(venue.platform, accountOf(venue.platform, 'Ida')));

const fewMinutesPass = (page: Page) => page.evaluate(() => window.fewMinutesPass());

/** Without a word over the live connection. An item of which there is one already changes. */
function publish(type: string, item: Record<string, unknown>, id = 'Id') {
  venue.platform.publish(({ configuration, componentData }) => {
    const { Id = '' } = configuration.MobileAppComponents.find(({ Type }) => Type === type) ?? {};
    const items = componentData[Id] as (typeof item)[];
    const known = items.find((other) => other[id] === item[id]);
    if (known) Object.assign(known, item);
    else items.push(item);
  });
}

const inSight = (page: Page, text: string) => page.getByText(text).first().waitFor();

it('shows after a few minutes what the platform has', async () => {
  const page = await arriveAsIda();
  await page.getByRole('button', { name: /^News/ }).click(); // with its badge
  await inSight(page, 'Good to have you here, Ida');
  const posted = { PostedDateTime: new Date().toISOString(), EventTimeZonePublish: Date.now() };
  publish('News', { Id: 'leaf', HeadLine: 'The first leaf', ...posted });
  await fewMinutesPass(page);
  await inSight(page, 'The first leaf');

  await press(page, 'Home');
  await press(page, 'Speakers');
  await page.locator('#speakerSearch').fill('holt');
  await inSight(page, 'Maren Holt');
  publish('Speakers', { Id: 'late', FirstName: 'Aase', LastName: 'Holt', DisplayName: 'Aase Holt' });
  await fewMinutesPass(page);
  await inSight(page, 'Aase Holt');

  await press(page, 'Home');
  await press(page, 'Who’s Here');
  await page.locator('#attendeeSearch').fill('romero');
  await onTop(page).getByText('Romero, Iker').click();
  await inSight(page, 'Contact Details');
  // The key is the last name here, so the first attendee called Romero gets the position, and his
  // page, already open, has to show it.
  publish('Attendees', { LastName: 'Romero', Position: 'Tree Climber' }, 'LastName');
  await fewMinutesPass(page);
  await onTop(page).getByText('Tree Climber').waitFor();

  await back(page);
  await press(page, 'Home');
  await press(page, 'My Meetings');
  // The last date is opened before the meeting exists, so Table 77 has to appear in a list that is
  // already on the screen.
  await page.locator('.dateDataView').getByRole('tab').last().click();
  const [mateo = '', ida = ''] = (['Mateo', 'Ida'] as const).map((name) => accountOf(venue.platform, name).details.Id);
  const arrange = (start: number, table: string) =>
    venue.platform
      .stateOf(meetingsFeature)
      .arrange({ parties: [mateo, ida], start, end: start + 10 * MINUTE_MS, table });
  arrange(Date.now() + DAY_MS, 'Table 77');
  await fewMinutesPass(page);
  await inSight(page, 'Table 77');

  await press(page, 'Home');
  // It began a minute ago and has nine of its ten minutes left, so the next look finds it under
  // way.
  arrange(Date.now() - MINUTE_MS, 'Table 78');
  await fewMinutesPass(page);
  await page.getByRole('dialog', { name: 'Meeting Starting Now' }).getByText('Table 78').waitFor();
});

it('has a list sent again only when it has changed', async () => {
  const page = await arriveAsIda();
  await press(page, 'My Agenda');
  const asked = () => venue.platform.requests.findLast(({ path }) => path.endsWith('GetMyAgendas'));
  // The first answer has to be a full one: a 304 only tells a page that what it already holds is
  // still good.
  await expect.poll(() => asked()?.status).toBe(200);
  // Ringing doesn't wait for the answer, so one try may still read the status of an earlier
  // request; the next rings and reads again.
  await expect
    .poll(async () => {
      await fewMinutesPass(page);
      return asked()?.status;
    })
    .toBe(304);
});

it('has the event again that the organiser had closed by mistake', async () => {
  const page = await arriveAsIda();
  await page.locator('#home').waitFor();
  const set = (OnlineAvailabilityPreference: 'Open' | 'Closed') =>
    venue.platform.publish(({ configuration: { MobileAppPreferences } }) =>
      Object.assign(MobileAppPreferences, { OnlineAvailabilityPreference, ClosedMessage: 'Bye' }),
    );
  set('Closed');
  await fewMinutesPass(page);
  await inSight(page, 'Bye');
  await press(page, 'OK');
  set('Open');
  await fewMinutesPass(page);
  await page.locator('#home').waitFor();
});

it('closes the event when its time has come', async () => {
  venue.platform.publish(({ configuration: { MobileAppPreferences } }) =>
    Object.assign(MobileAppPreferences, { EventTimeZoneAvailableToDate: Date.now() + DAY_MS, ClosedMessage: 'Bye' }),
  );
  const page = await arrive(venue.platform.link);
  await page.locator('#home').waitFor();
  // The event ends one day ahead and the page's clock jumps two, so the end has passed for this
  // page alone.
  await page.evaluate((passed) => {
    const { now } = Date;
    Date.now = () => now() + passed;
  }, 2 * DAY_MS);
  await fewMinutesPass(page);
  await inSight(page, 'Bye');
});
