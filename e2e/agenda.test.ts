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

const rows = (page: Page) => page.locator('.agendaItemRow').allTextContents();

it('shows at once what the organiser changes, in the attendee’s own time', async () => {
  const page = await arriveAsIda('Asia/Tokyo');
  await filter(page, { search: 'Kerbstones' });
  await page.getByText('Walk: Nine Thousand Kerbstones').click();

  const item = programmeOf(venue.platform.event).find(({ Name }) => Name.startsWith('Walk: Nine Thousand'));
  if (!item) throw new Error('The walk has gone from the demo event');
  const timeInTokyo = () =>
    new Intl.DateTimeFormat('en-GB', { timeStyle: 'short', timeZone: 'Asia/Tokyo' })
      .format(item.EventTimeZoneStartDate)
      .replace(/^0/, '');
  const detail = page.locator('.agendaDetail');
  await detail.getByText(`${timeInTokyo()} - `).first().waitFor();

  const change = { item: item.Id, minutes: '600', name: 'Walk: Ten Thousand Kerbstones' };
  await fetch(`${venue.platform.origin}/organiser/changeAgendaItem`, {
    method: 'POST',
    body: new URLSearchParams(change),
  });
  await detail.getByRole('heading', { name: change.name }).waitFor();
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

it('asks for the terms of a session once', async () => {
  const page = await arriveAsIda('Europe/Copenhagen');
  await filter(page, { search: 'Parklet' });
  const heading = page.getByRole('heading', { name: 'Session', level: 1 });
  const tapSession = () => page.locator('.agendaItemRow').click();

  await tapSession();
  await page.getByRole('button', { name: 'Cancel' }).click();
  expect(await heading.count()).toBe(0);
  await tapSession();
  await page.getByRole('button', { name: 'I will be careful' }).click();
  await heading.waitFor();
  const accepted = { context: 'Accepted Terms & Conditions for Build a Parklet Before Lunch' };
  await expect.poll(() => venue.platform.activity).toContainEqual(expect.objectContaining(accepted));

  await page.getByRole('button', { name: 'Back' }).last().click();
  await tapSession();
  await heading.waitFor();
});
