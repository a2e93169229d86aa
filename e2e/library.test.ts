/*
 * Walks attendees through the library, the venue map, a speaker's page, the event's site and the
 * ordering of tickets, all on one shared venue. Several steps open another browser window, which
 * windowOpenedBy catches so that the test can go on in it. Orders stay on the platform between
 * tests: Ida's test expects hers to be the only one and so has to run before Mateo's, which counts
 * from what it finds.
 */
import type { Page } from 'playwright';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { ticketsFeature } from '../platform/features/tickets/ticketsFeature';
import { accountOf, back, linkFor, onTop, openVenue, press, type Venue } from './attendees';

let venue: Venue;
beforeAll(async () => {
  venue = await openVenue({ size: { documents: 600 } });
});
afterAll(() => venue.close());

async function openAs(name: 'Ida' | 'Mateo', entry: string) {
  const page = await venue.arrive(linkFor(venue.platform, accountOf(venue.platform, name)));
  await press(page, entry);
  return page;
}

async function windowOpenedBy(page: Page, tap: () => Promise<unknown>) {
  // The wait begins before the tap, because a window that opens at once would otherwise be missed.
  const [opened] = await Promise.all([page.context().waitForEvent('page'), tap()]);
  return opened;
}

it('pages through a large library, filters it, and opens a poster, a brochure and a recording', async () => {
  const page = await openAs('Ida', 'Library');
  const tiles = page.locator('.documentTile');
  // Of the 600 documents 20 are shown at first. Bringing the last tile into view fetches the next
  // 20, which makes 40.
  await expect.poll(() => tiles.count()).toBe(20);
  await tiles.last().scrollIntoViewIfNeeded();
  await expect.poll(() => tiles.count()).toBe(40);

  await press(page, 'Filter');
  await page.getByLabel('Theme').selectOption('Rain & Heat - Cloudbursts');
  await page.getByPlaceholder('Search').fill('street 77');
  await press(page, 'Apply');
  await expect.poll(() => tiles.locator('.tileName').allTextContents()).toEqual(['Street 77: Where the Water Went']);
  await tiles.click();
  await press(page, 'Add to starred items');
  await back(page);
  await tiles.getByLabel('Starred').waitFor();

  await page.getByRole('tab', { name: 'Brochures' }).click();
  // The filter set for the posters still applies on this tab, so nothing matches until it is
  // cleared.
  await page.getByText('No matching records found').waitFor();
  await onTop(page).locator('.filterButton').click();
  await press(page, 'Clear');
  await page.getByText('Room for roots').click();
  await press(page, 'View');
  await page.locator('iframe[src*="/documents/room-for-roots"]').waitFor();
  // One step back leaves the document in its frame, the next one leaves the brochure.
  await back(page);
  await back(page);

  await page.getByRole('tab', { name: 'Recordings' }).click();
  await page.locator('img[id^=thumbnail][src$="/rain"]').waitFor();
  const recording = await windowOpenedBy(page, () => page.getByText('Eight in Ten Walk').click());
  await recording.locator('video').waitFor();
  // Turned into one string, the activity shows both entries and their order: the brochure has to
  // come before the recording.
  await expect
    .poll(() => JSON.stringify(venue.platform.activity))
    .toMatch(/BrochureGalleryViewedBrochure.*OnDemandSessionGalleryViewedVideo/);
});

it('shows a visitor the venue on a map, and more about a speaker', async () => {
  const page = await venue.arrive();
  await press(page, 'Help');
  await press(page, 'Kornhallen');
  await page.locator('#contactmap').getByRole('img', { name: 'Kajgade 12' }).waitFor();
  await back(page);
  await press(page, 'Home');
  await press(page, 'Speakers');
  await page.getByText('Agnieszka Mazur').click();
  await press(page, 'More Information');
  await page.getByRole('heading', { name: 'Meet Agnieszka Mazur' }).waitFor();
});

it('stays on the card of the event’s site when the browser refuses its window', async () => {
  const page = await venue.arrive(linkFor(venue.platform, accountOf(venue.platform, 'Ida')));
  await page.getByRole('button', { name: 'My Registration' }).waitFor();
  // With the page's clock under control, the two seconds below pass without real waiting.
  await page.clock.install();
  // The first call gets null, as from a browser that blocks the window, and puts the real function
  // back at the same time. The later tap on Visit can therefore open its window.
  await page.evaluate(
    '{ const { open } = window; window.open = () => ((window.open = open), window.wasRefused = true, null) }',
  );
  await press(page, 'My Registration');
  await page.waitForFunction('window.wasRefused');
  // Gives the app time to leave the card by mistake. Visit is found afterwards only if it has
  // stayed.
  await page.clock.runFor(2000);
  const site = await windowOpenedBy(page, () => press(page, 'Visit'));
  await site.getByText('Welcome, Ida').waitFor();
});

const increase = (page: Page, fee: string) => page.getByRole('group', { name: fee }).getByLabel('Increase').click();
const orders = () => venue.platform.stateOf(ticketsFeature).orders;

it('orders three tickets once, after a wrong address was corrected, and has them paid', async () => {
  const page = await openAs('Ida', 'Tickets');
  for (const fee of ['One seat', 'One seat', 'With a sapling']) await increase(page, fee);
  // Two seats and one sapling make three tickets. Sums in different currencies stand side by side
  // and are not added up.
  await page.getByText('Total: 3 Tickets - 1,190.00 DKK + 24.50 EUR').waitFor();
  await page.locator('[name=FirstName2]').fill('Bo');
  await page.locator('[name=Email2]').fill('bo@example');
  await press(page, 'Send');
  await page.getByText('Invalid Email Provided for Guest 2').waitFor();
  await page.locator('[name=Email2]').fill('bo@example.com');

  let answer = () => {};
  // The function given to a Promise runs at once, so answer already releases the request by the
  // time it is called.
  const answering = new Promise<void>((resolve) => {
    answer = resolve;
  });
  // Holds the purchase requests back until answer() is called, so that the second click falls
  // while the first order is still under way.
  await page.context().route('**/InAppPurchase?*', (route) => answering.then(() => route.continue()));
  const payment = await windowOpenedBy(page, () => press(page, 'Send'));
  // Sent straight to the button, without Playwright's checks whether it can be clicked, so it
  // arrives even if something lies over it.
  await page.locator('.inAppPurchaseButton').dispatchEvent('click');
  answer();
  await press(payment, 'Pay 1190.00 DKK + 24.50 EUR');
  await payment.getByText('Thank you').waitFor();
  const guests = [{ email: 'ida@example.com' }, { name: 'Bo', email: 'bo@example.com' }];
  // Also compares the lengths of the lists: a second order from the second click would fail here.
  expect(orders()).toMatchObject([{ status: 'paid', lines: [{ count: 2, guests }, { count: 1 }] }]);

  const site = await windowOpenedBy(page, () => press(page, 'My Registration'));
  await site.getByText('Welcome, Ida').waitFor();
});

it('asks before it repeats an order whose answer was lost', async () => {
  const page = await openAs('Mateo', 'Tickets');
  // Earlier tests may have left orders on the shared platform, so only the difference counts.
  const before = orders().length;
  await increase(page, 'With a sapling');
  // The platform receives the order, and the app gets a network error in place of its reply.
  await page.context().route('**/InAppPurchase?*', (route) => route.fetch().then(() => route.abort()));
  await press(page, 'Send');
  await press(page, 'OK');
  // Only the app's own page may be left: a window opened for the payment has to be closed again.
  await expect.poll(() => page.context().pages().length).toBe(1);
  await press(page, 'Send');
  await page.getByText('it may have arrived').waitFor();
  await press(page, 'No');

  // A new page in the same context shares the stored data but not the memory of the old one. Being
  // asked again therefore shows that the phone has stored the doubt about the order.
  const again = await page.context().newPage();
  await page.close();
  await again.goto(venue.platform.link);
  await press(again, 'Tickets');
  await again.getByText('Total: 1 Tickets').waitFor();
  await press(again, 'Send');
  await again.getByText('it may have arrived').waitFor();
  // One more than before: the first question was declined and the second is left unanswered, so
  // neither sends the order again.
  expect(orders().length).toBe(before + 1);
});
