import type { Page } from 'playwright';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { accountOf, linkFor, openVenue, press, type Venue } from './attendees';

let venue: Venue;
beforeAll(async () => {
  venue = await openVenue();
});
afterAll(() => venue.close());

const arriveAsIda = (parameters = '') =>
  venue.arrive(linkFor(venue.platform, accountOf(venue.platform, 'Ida')) + parameters);

const newsOf = ({ configuration }: Venue['platform']['event']) =>
  configuration.MobileAppComponents.find(({ Type }) => Type === 'News')?.Id ?? '';

const entry = (page: Page) => page.locator('#home').getByRole('button', { name: /^News/ });
const badge = (page: Page) => entry(page).locator('.x-badge');

it('counts nothing as new that the attendee has seen in the list', async () => {
  const page = await arriveAsIda();
  await badge(page).getByText('6').waitFor();
  await entry(page).click();
  await page.getByText('Good to have you here, Ida').waitFor();
  await leaveWithoutBadge(page);

  venue.platform.publish((event) => {
    const articles = event.componentData[newsOf(event)] as object[];
    const posted = { PostedDateTime: new Date().toISOString(), EventTimeZonePublish: Date.now() };
    articles.push({ Id: 'leaf', HeadLine: 'The first leaf', ...posted });
  });
  await entry(page).click();
  await page.getByText('The first leaf').waitFor();
  await leaveWithoutBadge(page);
});

async function leaveWithoutBadge(page: Page) {
  await press(page, 'Home');
  await entry(page).waitFor();
  expect(await badge(page).count()).toBe(0);
}

it('opens the article that a push is about', async () => {
  const page = await arriveAsIda('&phone=Android');
  await badge(page).waitFor();
  const { phones, event } = venue.platform;
  const { Id: ida } = accountOf(venue.platform, 'Ida').details;
  await expect.poll(() => phones.reaches(ida)).toBe(true);
  const [phone] = phones.connected;
  phones.tell(phone?.id ?? '', { type: 'pause' });
  await expect.poll(() => phones.connected[0]?.isInBackground).toBe(true);

  const componentId = newsOf(event);
  const [article] = event.componentData[componentId] as { Id: string; HeadLine: string }[];
  phones.push(ida, { title: '', message: 'News for you', componentId, itemId: article?.Id ?? '' });
  await page.getByRole('button', { name: 'News for you' }).click();
  await page.getByRole('heading', { name: article?.HeadLine, level: 2 }).waitFor();
});
