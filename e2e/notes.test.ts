import type { Page } from 'playwright';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { notesFeature } from '../platform/features/notes/notesFeature';
import { accountOf, back, linkFor, onTop, openVenue, press, type Venue } from './attendees';

const TALK = 'Sixty Kilometres of Sunday';

let venue: Venue;
beforeAll(async () => {
  venue = await openVenue();
  await venue.platform.storage.start();
});
afterAll(() => venue.close());

async function openDeviceOf(name: 'Ida' | 'Mateo', entry: string) {
  const page = await venue.arrive(linkFor(venue.platform, accountOf(venue.platform, name)));
  await press(page, entry);
  return page;
}

const field = (page: Page) => onTop(page).locator('[name=noteBody]');
const stored = async (prefix: string) => (await venue.platform.storage.rows(prefix)).map(({ Notes }) => Notes);

async function openNoteOfTalk() {
  const page = await openDeviceOf('Ida', 'Programme');
  await press(page, 'Filter');
  await page.getByPlaceholder('Search').fill(TALK);
  await press(page, 'Apply');
  await page.locator('.agendaItemRow', { hasText: TALK }).click();
  await press(page, 'My Session Notes');
  await expect.poll(() => field(page).isEditable()).toBe(true);
  return page;
}

async function exportNotes(page: Page) {
  await page.getByRole('tab', { name: 'Export' }).click();
  await press(page, 'Send');
  await page.getByText(/notes will be emailed to \w+@example\.com/).waitFor();
  await press(page, 'OK');
  return venue.platform.stateOf(notesFeature).mails.at(-1);
}

it('loses no line of a session note that is written on two devices, one of them without a network', async () => {
  const [phone, tablet] = await Promise.all([openNoteOfTalk(), openNoteOfTalk()]);
  await phone.context().setOffline(true);
  await field(phone).fill('Ask about the barriers');
  await field(phone).blur();
  await phone.getByText('It will be sent when you are online').waitFor();

  await field(tablet).fill('Two million riders');
  await tablet.goBack();
  await expect.poll(() => stored('sn')).toEqual(['Two million riders']);

  await phone.context().setOffline(false);
  const both = 'Ask about the barriers\n\nTwo million riders';
  await expect.poll(() => field(phone).inputValue()).toBe(both);
  expect(await phone.getByRole('tab', { name: 'Export' }).locator('.x-badge').innerText()).toBe('1');
  expect(await exportNotes(phone)).toMatchObject({ to: 'ida@example.com', notes: [{ about: TALK, text: both }] });
  await phone.locator('.agendaItemRow', { hasText: 'Ask about the barriers' }).waitFor({ state: 'attached' });
});

it('keeps an event note through a window that closes while it is being written, and deletes it', async () => {
  const first = await openDeviceOf('Mateo', 'Notebook');
  await press(first, 'Add your notes here...');
  await field(first).fill('Oranges\n<b>for Greta</b>');
  const page = await first.context().newPage();
  await first.close({ runBeforeUnload: true });

  await page.goto(venue.platform.link);
  await press(page, 'Notebook');
  await page.getByText('<b>for Greta</b>').click();
  await field(page).fill('Lemons');
  await back(page);
  expect(await exportNotes(page)).toMatchObject({ to: 'mateo@example.com', notes: [{ text: 'Lemons' }] });

  await page.getByRole('tab', { name: 'Notes' }).click();
  await page.locator('.noteRow').click();
  await field(page).fill('Never mind');
  await press(page, 'Delete');
  await press(page, 'Yes');
  await page.locator('.noteRow').waitFor({ state: 'detached' });
  await expect.poll(() => page.evaluate(() => document.querySelector('[name=noteBody]'))).toBe(null);
  await expect.poll(() => stored('en')).toEqual([]);
});
