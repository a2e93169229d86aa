/*
 * Writes notes on attendees' pages and looks for them again in the platform's storage, in the
 * exported mail and on other devices. No button saves a note: that happens when the field loses
 * focus, the page is left or the window closes, so the tests use each of these ways. Every kind
 * has rows under a prefix of its own, such as "sn" for sessions and "en" for the event. The first
 * test needs a venue that runs from sources, while the other two share one.
 */
import type { Page } from 'playwright';
import { afterAll, beforeAll, expect, it, onTestFinished } from 'vitest';
import { componentIdOf } from '../platform/event/components';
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
  // A note stays locked until it has been loaded, so from here on the device knows what was
  // stored.
  await expect.poll(() => field(page).isEditable()).toBe(true);
  return page;
}

/**
 * The default is read at each call, so it finds the venue that beforeAll has opened by then. The
 * result is the latest mail, or undefined if none was sent.
 */
async function exportNotes(page: Page, { platform } = venue) {
  await page.getByRole('tab', { name: 'Export' }).click();
  await press(page, 'Send');
  await page.getByText(/notes will be emailed to \w+@example\.com/).waitFor();
  await press(page, 'OK');
  return platform.stateOf(notesFeature).mails.at(-1);
}

/** No card leads there yet. Only an app that runs from its sources lets a test open a page by its name. */
it('keeps notes about exhibitors, meetings and contacts', async () => {
  const fromSources = await openVenue({ fromSources: true });
  onTestFinished(() => fromSources.close());
  const { platform, arrive } = fromSources;
  await platform.storage.start();
  const page = await arrive(linkFor(platform, accountOf(platform, 'Ida')));
  await page.getByRole('button', { name: 'Programme' }).waitFor({ timeout: 90_000 });

  // Tab takes the focus out of the field, which saves the note. Waiting for "Saved" lets the
  // caller go back without losing the text.
  async function write(note: object, text: string) {
    const props = JSON.stringify({ title: 'My Notes', ...note });
    await page.evaluate(`import('/src/navigation/Place.ts').then((m) => void m.openPage('meetingNotes', ${props}))`);
    await expect.poll(() => field(page).isEditable()).toBe(true);
    await field(page).fill(text);
    await field(page).press('Tab');
    await onTop(page).getByText('Saved', { exact: true }).waitFor();
  }

  const { Id, Organization } = Object(platform.event.componentData[componentIdOf('exhibition')])[0];
  const meeting = { MeetingId: 'coffee', Name: 'Mateo Ferrari' };
  await write({ kind: 'contact', id: 'ida_mateo' }, 'Plays the oboe');
  // A note about a contact has no tabs and thus no export, which is why it is missing from the
  // mail below.
  expect(await onTop(page).getByRole('tab').count()).toBe(0);
  await back(page);
  await write({ kind: 'exhibitor', id: Id }, 'Ask for <b>oaks</b>');
  await back(page);
  await write({ kind: 'meeting', id: 'coffee', details: meeting }, 'Bring cake');
  await back(page);
  await write({ kind: 'meeting', id: 'coffee', details: meeting }, 'Bring two cakes');

  expect(await platform.storage.rows('hubnotes')).toMatchObject([{ RowKey: 'ida_mateo', Notes: 'Plays the oboe' }]);
  const [row] = await platform.storage.rows('mn', "RowKey eq 'coffee'");
  // The details keep the text of the first writing, "Bring cake", while the exported note has the
  // second, "Bring two cakes".
  expect(JSON.parse(String(row?.Details))).toEqual({ ...meeting, MeetingNotes: 'Bring cake' });
  // Sorted by text, so the order within the mail doesn't matter. The tags have to arrive as they
  // were typed.
  expect((await exportNotes(page, fromSources))?.notes.toSorted((a, b) => a.text.localeCompare(b.text))).toEqual([
    { about: Organization, text: 'Ask for <b>oaks</b>' },
    { about: meeting.Name, text: 'Bring two cakes' },
  ]);
}, 150_000);

it('loses no line of a session note that is written on two devices, one of them without a network', async () => {
  // Both devices have loaded the still empty note before either writes, so each believes its own
  // text to be the first.
  const [phone, tablet] = await Promise.all([openNoteOfTalk(), openNoteOfTalk()]);
  await phone.context().setOffline(true);
  await field(phone).fill('Ask about the barriers');
  // Tapping the heading takes the focus from the field. The text is then kept on the phone until
  // it can be sent.
  await onTop(phone).getByRole('heading', { level: 1 }).tap();
  await phone.getByText('It will be sent when you are online').waitFor();

  await field(tablet).fill('Two million riders');
  await tablet.goBack();
  // The tablet's text has to be stored before the phone comes back, so that it is the phone that
  // meets a note it doesn't know.
  await expect.poll(() => stored('sn')).toEqual(['Two million riders']);

  await phone.context().setOffline(false);
  // Neither text wins: the phone's own comes first, then an empty line, then what was stored
  // meanwhile.
  const both = 'Ask about the barriers\n\nTwo million riders';
  await expect.poll(() => field(phone).inputValue()).toBe(both);
  // Joined texts are still one note, so the badge says 1 and the mail has one entry.
  expect(await phone.getByRole('tab', { name: 'Export' }).locator('.x-badge').innerText()).toBe('1');
  expect(await exportNotes(phone)).toMatchObject({ to: 'ida@example.com', notes: [{ about: TALK, text: both }] });
  await phone.locator('.agendaItemRow', { hasText: 'Ask about the barriers' }).waitFor({ state: 'attached' });
});

it('keeps an event note through a window that closes while it is being written, and deletes it', async () => {
  const first = await openDeviceOf('Mateo', 'Notebook');
  await press(first, 'Add your notes here...');
  await field(first).fill('Oranges\n<b>for Greta</b>');
  // A second window of the same context shares what the first one keeps on the device.
  const page = await first.context().newPage();
  // The page gets to run its handlers for closing, which is its last chance to keep the text, as
  // the field never lost focus.
  await first.close({ runBeforeUnload: true });

  await page.goto(venue.platform.link);
  await press(page, 'Notebook');
  await page.getByText('<b>for Greta</b>').click();
  // Filling replaces the whole text, so the mail has to hold "Lemons" alone.
  await field(page).fill('Lemons');
  await back(page);
  expect(await exportNotes(page)).toMatchObject({ to: 'mateo@example.com', notes: [{ text: 'Lemons' }] });

  await page.getByRole('tab', { name: 'Notes' }).click();
  await page.locator('.noteRow').click();
  // This text isn't saved yet when the note is deleted. Saving it late would bring the note back.
  await field(page).fill('Never mind');
  await press(page, 'Delete');
  await press(page, 'Yes');
  await page.locator('.noteRow').waitFor({ state: 'detached' });
  // Leaving a note is a moment when it is saved, so storage is looked at only after the field is
  // gone from the document.
  await expect.poll(() => page.evaluate(() => document.querySelector('[name=noteBody]'))).toBe(null);
  await expect.poll(() => stored('en')).toEqual([]);
});
