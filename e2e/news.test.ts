/*
 * Checks when the news entry on the home page wears a badge, and how a push message leads to an
 * article. Articles are published into the running event while a page is open, and pushes go to a
 * simulated phone that the page was opened with. The tests share one venue, so a phone that stays
 * connected would be there for the next test too.
 */
import type { Page } from 'playwright';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { accountOf, linkFor, openVenue, press, type Venue } from './attendees';

let venue: Venue;
beforeAll(async () => {
  venue = await openVenue();
});
afterAll(() => venue.close());

/**
 * The link has a query already, so further parameters have to begin with an ampersand.
 */
const arriveAsIda = (parameters = '') =>
  venue.arrive(linkFor(venue.platform, accountOf(venue.platform, 'Ida')) + parameters);

const newsOf = ({ configuration }: Venue['platform']['event']) =>
  configuration.MobileAppComponents.find(({ Type }) => Type === 'News')?.Id ?? '';

/**
 * Only the beginning of the name is matched, since the entry also holds the badge.
 */
const entry = (page: Page) => page.locator('#home').getByRole('button', { name: /^News/ });
const badge = (page: Page) => entry(page).locator('.x-badge');

it('counts nothing as new that the attendee has seen in the list', async () => {
  const page = await arriveAsIda();
  await badge(page).getByText('6').waitFor();
  await entry(page).click();
  await page.getByText('Good to have you here, Ida').waitFor();
  await leaveWithoutBadge(page);

  // Published while the list is closed: opening it has to show the article and count it as seen in
  // one go.
  venue.platform.publish((event) => {
    const articles = event.componentData[newsOf(event)] as object[];
    articles.push(articleOfNow('The first leaf'));
  });
  await entry(page).click();
  await page.getByText('The first leaf').waitFor();
  await leaveWithoutBadge(page);
});

/**
 * The headline serves as the id too, so a push can point to the article with itemId "Rain".
 */
const articleOfNow = (HeadLine: string) => ({
  Id: HeadLine,
  HeadLine,
  PostedDateTime: new Date().toISOString(),
  EventTimeZonePublish: Date.now(),
});

async function leaveWithoutBadge(page: Page) {
  await press(page, 'Home');
  await entry(page).waitFor();
  // Counting doesn't wait, hence the wait for the entry before it: on a page that isn't drawn yet,
  // zero would prove nothing.
  expect(await badge(page).count()).toBe(0);
}

async function arriveWithPhone() {
  const page = await arriveAsIda('&phone=Android');
  await badge(page).waitFor();
  const { phones } = venue.platform;
  const { Id: ida } = accountOf(venue.platform, 'Ida').details;
  // The phone connects some time after the page is up, and a push sent earlier would reach nobody.
  await expect.poll(() => phones.reaches(ida)).toBe(true);
  return { page, phones, ida };
}

it('has the article that a push tells of in the open list', async () => {
  const { page, phones, ida } = await arriveWithPhone();
  await entry(page).click();
  await page.getByText('Good to have you here, Ida').waitFor(); // the list is up to date
  const componentId = newsOf(venue.platform.event);
  // The article has to be in the event before the push goes out, or the list would load without
  // it.
  venue.platform.publish(({ componentData }) => (componentData[componentId] as object[]).push(articleOfNow('Rain')));
  phones.push(ida, { title: '', message: 'Look up', componentId, itemId: 'Rain' });
  await page.getByText('Look up').waitFor();
  await page.getByRole('heading', { name: 'Rain', exact: true }).waitFor();
  // Takes this phone off the platform, because the next test picks the first one that is
  // connected.
  await page.context().close();
});

it('opens the article that a push is about', async () => {
  const { page, phones, ida } = await arriveWithPhone();
  const { event } = venue.platform;
  const [phone] = phones.connected;
  // The push may only go out once the platform knows that the app is in the background. It then
  // shows as something to press, and pressing it opens the article.
  phones.tell(phone?.id ?? '', { type: 'pause' });
  await expect.poll(() => phones.connected[0]?.isInBackground).toBe(true);

  const componentId = newsOf(event);
  const [article] = event.componentData[componentId] as { Id: string; HeadLine: string }[];
  phones.push(ida, { title: '', message: 'News for you', componentId, itemId: article?.Id ?? '' });
  await page.getByRole('button', { name: 'News for you' }).click();
  await page.getByRole('heading', { name: article?.HeadLine, level: 2 }).waitFor();
});
