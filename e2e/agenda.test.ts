import type { Page } from 'playwright';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { programmeOf } from '../platform/programme/programmeOf';
import { accountOf, linkFor, openVenue, type Venue } from './attendees';

let venue: Venue;
beforeAll(async () => {
  venue = await openVenue();
});
afterAll(() => venue.close());

/** Ida follows the time of wherever she is. */
async function arriveAsIda(timezoneId: string) {
  const page = await venue.arrive(linkFor(venue.platform, accountOf(venue.platform, 'Ida')), { timezoneId });
  await openProgramme(page);
  return page;
}

async function openProgramme(page: Page) {
  await page.getByRole('button', { name: 'Programme' }).click();
  await page.getByRole('tab', { selected: true }).waitFor();
}

async function filter(page: Page, fields: Record<string, string>) {
  await page.getByRole('button', { name: 'Filter' }).click();
  for (const [name, value] of Object.entries(fields)) {
    const field = page.locator(`[name=${name}Filter]`);
    await (name === 'search' ? field.fill(value) : field.selectOption({ label: value }));
  }
  await page.getByRole('button', { name: 'Apply' }).click();
}

function itemCalled(name: string) {
  const item = programmeOf(venue.platform.event).find(({ Name }) => Name.startsWith(name));
  if (!item) throw new Error(`The demo event has no ${name} any more`);
  return item;
}

/** As the organiser does on the platform's page. */
function change(item: { Id: string }, changes: Record<string, string>) {
  const body = new URLSearchParams({ item: item.Id, ...changes });
  return fetch(`${venue.platform.origin}/organiser/changeAgendaItem`, { method: 'POST', body });
}

const rows = (page: Page) => page.locator('.agendaItemRow').allTextContents();

it('shows at once what the organiser changes, in the attendee’s own time', async () => {
  const page = await arriveAsIda('Asia/Tokyo');
  await filter(page, { search: 'Kerbstones' });
  await page.getByText('Walk: Nine Thousand Kerbstones').click();

  const item = itemCalled('Walk: Nine Thousand');
  const timeInTokyo = () =>
    new Intl.DateTimeFormat('en-GB', { timeStyle: 'short', timeZone: 'Asia/Tokyo' })
      .format(item.EventTimeZoneStartDate)
      .replace(/^0/, '');
  const detail = page.locator('.agendaDetail');
  await detail.getByText(`${timeInTokyo()} - `).first().waitFor();

  const name = 'Walk: Ten Thousand Kerbstones';
  await change(item, { minutes: '600', name });
  await detail.getByRole('heading', { name }).waitFor();
  await detail.getByText(`${timeInTokyo()} - `).first().waitFor();

  await page.getByRole('button', { name: 'Back' }).last().click();
  await expect.poll(() => rows(page)).toEqual([expect.stringContaining(`When${timeInTokyo()} - `)]);
});

it('keeps its filter and its items for a start without a network', async () => {
  const page = await arriveAsIda('Europe/Copenhagen');
  await filter(page, { track: 'Rain & Heat', time: 'Afternoon' });
  const found = [expect.stringContaining('Shade Before Signs')];
  await expect.poll(() => rows(page)).toEqual(found);

  await page.evaluate(() => navigator.serviceWorker.ready);
  await page.context().setOffline(true);
  await page.reload();
  await openProgramme(page);
  await expect.poll(() => rows(page)).toEqual(found);
});

it('asks for the terms of a session once, and opens it as it is by then', async () => {
  const page = await arriveAsIda('Europe/Copenhagen');
  await filter(page, { search: 'Parklet' });
  const heading = page.getByRole('heading', { name: 'Session', level: 1 });
  const tapSession = () => page.locator('.agendaItemRow').click();

  await tapSession();
  await page.getByRole('button', { name: 'Cancel' }).click();
  expect(await heading.count()).toBe(0);
  await tapSession();
  const name = 'Build a Parklet After Lunch';
  await change(itemCalled('Build a Parklet'), { name });
  await page.getByRole('dialog').getByRole('heading', { name }).waitFor();
  await page.getByRole('button', { name: 'I will be careful' }).click();
  await heading.waitFor();
  await page.getByRole('heading', { name, level: 2 }).waitFor();
  const accepted = { context: 'Accepted Terms & Conditions for Build a Parklet Before Lunch' };
  await expect.poll(() => venue.platform.activity).toContainEqual(expect.objectContaining(accepted));

  await page.getByRole('button', { name: 'Back' }).last().click();
  await tapSession();
  await heading.waitFor();
});
