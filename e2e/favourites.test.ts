/*
 * Follows a star from the button on a session to My Agenda, to the attendee's other device and to
 * the platform's table, through lost connections, killed browsers and a refusal. The tests share
 * one venue and its stored stars, so their order matters: each expects to find the ride unstarred
 * for its attendee, and one expects no rows at all for Greta. Writes are recognised by their MERGE
 * request.
 */
import type { Page, Route } from 'playwright';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { programmeOf } from '../platform/features/programme/programmeOf';
import { where } from '../src/data/cloud/values';
import { accountOf, back, linkFor, openVenue, press, type Venue, whileAway } from './attendees';

const RIDE = 'Ride: The Green Wave';

let venue: Venue;
beforeAll(async () => {
  venue = await openVenue();
});
afterAll(() => venue.close());

/** High enough for whole lists: by day they begin at what is on now. */
const DEVICE = { viewport: { width: 1440, height: 3000 } };

/** A device on which somebody is signed in and has opened a page from the home screen. */
async function openDeviceOf(name: 'Ida' | 'Greta', entry: string) {
  const page = await venue.arrive(linkFor(venue.platform, accountOf(venue.platform, name)), DEVICE);
  await press(page, entry);
  return page;
}

/**
 * Looks inside the agenda list alone, as the same name may stand elsewhere on the page.
 */
const entry = (page: Page, name: string) => page.locator('.myAgendaList').getByText(name, { exact: true });

it('follows a star from one device to the other, also over a lost connection', async () => {
  // The first device stays blank so that its route can be set before the app loads. The other
  // already watches My Agenda.
  const [one, other] = await Promise.all([venue.arrive('about:blank', DEVICE), openDeviceOf('Ida', 'My Agenda')]);
  await entry(other, 'Train to Copenhagen').waitFor();
  // The live connection comes late, as on a busy network.
  let connect = () => {};
  // Hands the resolver out as connect. Until that is called, negotiate requests of the first
  // device wait, so its star is stored before it has a live connection.
  const allowed = new Promise<void>((resolve) => (connect = resolve));
  await one.route(/signalr\/negotiate/, (route) => allowed.then(() => route.continue()));
  await one.goto(linkFor(venue.platform, accountOf(venue.platform, 'Ida')));
  await press(one, 'Programme');
  await one.getByText(RIDE).click();
  // Begun before the press, because the reply may come before the next line runs.
  const starred = one.waitForResponse((reply) => reply.request().method() === 'MERGE');
  await press(one, 'Add to starred items');
  await starred;
  connect();
  await entry(other, RIDE).waitFor();
  // A killed browser may have lost those of the last half minute.
  await other.context().clearCookies();
  await other.reload();
  await press(other, 'My Agenda');
  await entry(other, RIDE).waitFor();
  await press(one, 'Remove from starred items');
  await entry(other, RIDE).waitFor({ state: 'detached' });

  const { platform } = venue;
  // The ride has just been unstarred, so adding comes first. The second round takes the star away
  // again, which leaves Ida with none for the next test.
  for (const [button, state] of [
    ['Add to starred items', 'visible'],
    ['Remove from starred items', 'detached'],
  ] as const) {
    const stars = `favoriteItems_${accountOf(platform, 'Ida').details.Id}`;
    // One member for each device. Both must have joined before a round starts, or the star could
    // be set while one is still connecting and the interruption would not be what is tested.
    await expect.poll(() => platform.hub.members(stars).length).toBe(2);
    await whileAway(platform, stars, async () => {
      const stored = one.waitForResponse((reply) => reply.request().method() === 'MERGE');
      await press(one, button);
      await stored;
    });
    await entry(other, RIDE).waitFor({ state });
  }
});

it('has hotel, train and stars in the flight too', async () => {
  const page = await openDeviceOf('Ida', 'Programme');
  await page.getByText(RIDE).click();
  await press(page, 'Add to starred items');
  await back(page);
  await press(page, 'Home');
  await press(page, 'My Agenda');
  await entry(page, RIDE).waitFor();

  // Resolves when a worker is active. Without one the reload below would find no app, as there is
  // no network to fetch it.
  await page.evaluate(() => navigator.serviceWorker.ready);
  await page.context().setOffline(true);
  await page.reload();
  await press(page, 'My Agenda');
  for (const name of ['Train to Copenhagen', 'Check out of Hotel Linden', RIDE]) await entry(page, name).waitFor();
  await page.locator('.myAgendaList').getByLabel('Starred').waitFor();
});

it('keeps a star that was set without a network, also when the browser is killed', async () => {
  const page = await openDeviceOf('Greta', 'Programme');
  await page.getByText(RIDE).click();
  await page.evaluate(() => navigator.serviceWorker.ready);
  await page.context().setOffline(true);
  await press(page, 'Add to starred items');
  await page.getByRole('button', { name: 'Remove from starred items' }).waitFor();
  // A killed browser loses the last minute of it.
  await page.evaluate(() => localStorage.clear());
  await page.reload();
  await press(page, 'My Agenda');
  await entry(page, RIDE).waitFor();

  const { platform } = venue;
  // Narrows the rows to Greta's, whose Id is their partition key, so that Ida's stars do not
  // count.
  const own = where`PartitionKey eq ${accountOf(platform, 'Greta').details.Id}`;
  // The list goes from [] to [true] and, after the star is removed, to [false]: the row stays and
  // its flag changes.
  const stars = async () => (await platform.storage.rows('fav', own)).map(({ Enabled }) => Enabled);
  // Nothing has reached the platform yet, so the entry seen in My Agenda came from the device.
  expect(await stars()).toEqual([]);
  await page.context().setOffline(false);
  await expect.poll(stars).toEqual([true]);
  await entry(page, RIDE).click();
  await press(page, 'Remove from starred items');
  await expect.poll(stars).toEqual([false]);
});

it('takes back a star that the platform refuses, and says so', async () => {
  const page = await openDeviceOf('Greta', 'Programme');
  await page.getByText(RIDE).click();
  const refuse = (route: Route) =>
    route.request().method() === 'MERGE' ? route.fulfill({ status: 403 }) : route.fallback();
  await page.route(/\/fav/, refuse);
  await press(page, 'Add to starred items');
  await page.getByText('Your star could not be saved').waitFor();
  await press(page, 'OK');
  // After the refusal the button offers to add again: the star that was shown too early has been
  // withdrawn.
  await page.getByRole('button', { name: 'Add to starred items' }).waitFor();
});

it('tells when something starred is about to begin, also when it has been moved', async () => {
  const page = await openDeviceOf('Greta', 'Programme');
  await page.getByText(RIDE).click();
  await press(page, 'Add to starred items');
  await page.getByRole('button', { name: 'Remove from starred items' }).waitFor();

  const { event, hub } = venue.platform;
  const item = programmeOf(event).find(({ Name }) => Name === RIDE);
  const notice = page.getByRole('dialog', { name: 'Starting Now' });
  // Sets the start to 20 seconds from now, tells the page and returns the notices on display. It
  // runs once per poll, so a message sent before the page was listening is made up for by the
  // next.
  const move = () => {
    const StartDateTimeUtc = new Date(Date.now() + 20_000).toISOString();
    hub.send(event.configuration.MobileAppPreferences.EventId, 'sessionsUpdated', {
      ItemId: item?.Id,
      StartDateTimeUtc,
    });
    return notice.allTextContents();
  };
  // Exactly one notice is wanted, although the session may have been moved several times by then.
  await expect.poll(move, { interval: 1000 }).toEqual([expect.stringContaining(RIDE)]);
  await press(page, 'Close');
  await notice.waitFor({ state: 'detached' });
});
