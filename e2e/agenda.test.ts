/*
 * Drives the programme in a real browser against one running platform, which is opened once and
 * shared by the tests. They change sessions as the organiser would, or send a message through the
 * hub, and then wait for the open page to follow, without a reload unless the reload is the point.
 * Nothing resets the platform in between, so a name or place that one test changes stays changed
 * for those after it, and sessions are looked up by the part of their name that they keep.
 */
import type { Page } from 'playwright';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { programmeOf } from '../platform/features/programme/programmeOf';
import { accountOf, back, keptOn, linkFor, openVenue, press, type Venue, whileAway } from './attendees';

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

/**
 * The keys are the fields' names without their ending: `track` becomes `trackFilter`. `search` is
 * typed, the others are chosen by the label that the attendee reads. Nothing counts before Apply.
 */
async function filter(page: Page, fields: Record<string, string>) {
  await page.getByRole('button', { name: 'Filter' }).click();
  for (const [name, value] of Object.entries(fields)) {
    const field = page.locator(`[name=${name}Filter]`);
    await (name === 'search' ? field.fill(value) : field.selectOption({ label: value }));
  }
  await page.getByRole('button', { name: 'Apply' }).click();
}

/**
 * The start of the name is enough, so "Build a Parklet" is found both before and after its
 * renaming. Throwing here names the cause at once, where a wait in the page would only run out.
 */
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

/**
 * A function, since `venue` is there only after `beforeAll`.
 */
const everybody = () => venue.platform.event.configuration.MobileAppPreferences.EventId;

/**
 * It reads what is there at that moment and doesn't wait, so callers poll it.
 */
const rows = (page: Page) => page.locator('.agendaItemRow').allTextContents();

it('shows at once what the organiser changes, in the attendee’s own time', async () => {
  const page = await arriveAsIda('Asia/Tokyo');
  await filter(page, { search: 'Kerbstones' });
  await page.getByText('Walk: Nine Thousand Kerbstones').click();

  const item = itemCalled('Walk: Nine Thousand');
  // Called anew for each check, so that it reads the item's start after the change too. The page
  // writes hours without a leading zero: 09:30 becomes 9:30.
  const timeInTokyo = () =>
    new Intl.DateTimeFormat('en-GB', { timeStyle: 'short', timeZone: 'Asia/Tokyo' })
      .format(item.EventTimeZoneStartDate)
      .replace(/^0/, '');
  const detail = page.locator('.agendaDetail');
  await detail.getByText(`${timeInTokyo()} - `).first().waitFor();

  const name = 'Walk: Ten Thousand Kerbstones';
  // The detail is open and nothing reloads it, so the new heading and time have to come to the
  // page by themselves.
  await change(item, { minutes: '600', name });
  await detail.getByRole('heading', { name }).waitFor();
  await detail.getByText(`${timeInTokyo()} - `).first().waitFor();

  await back(page);
  // The search for "Kerbstones" fits the new name as well, so the row is still found. Its label
  // and time follow each other without a space in the text.
  await expect.poll(() => rows(page)).toEqual([expect.stringContaining(`When${timeInTokyo()} - `)]);
});

it('follows a traveller to another time zone', async () => {
  const link = linkFor(venue.platform, accountOf(venue.platform, 'Ida'));
  // No zone for the context: the one set through the devtools session is to be the only one, as it
  // has to change while the page is open.
  const page = await venue.arrive(link, { timezoneId: undefined });
  const device = await page.context().newCDPSession(page);
  const travelTo = (timezoneId: string) => device.send('Emulation.setTimezoneOverride', { timezoneId });
  const item = itemCalled('Ride: The Green Wave');
  const timeIn = (timeZone: string) =>
    new Intl.DateTimeFormat('en-GB', { timeStyle: 'short', timeZone })
      .format(item.EventTimeZoneStartDate)
      .replace(/^0/, '');

  await travelTo('Asia/Tokyo');
  await openProgramme(page);
  // Small letters, a double space and one at the end must still find "The Green Wave".
  await filter(page, { search: 'green  wave ' });
  const row = page.locator('.agendaItemRow', { hasText: item.Name });
  await row.getByText(`${timeIn('Asia/Tokyo')} - `).waitFor();
  await travelTo('America/New_York');
  await row.getByText(`${timeIn('America/New_York')} - `).waitFor();
  await row.click();
  await page
    .locator('.agendaDetail')
    .getByText(`${timeIn('America/New_York')} - `)
    .first()
    .waitFor();
});

it('keeps the platform’s time for who came by link, whatever the device’s clock says', async () => {
  const page = await venue.arrive();
  // The device runs three hours ahead: 3 × 3,600,000 ms. The real `now` is taken first, or the new
  // one would call itself. `new Date()` gets the shifted time as well, while dates made from given
  // values stay as they are. `ahead` is read at each call, so the test can move the clock later.
  // The script works only for documents opened after it is added, hence the `goto` below.
  await page.addInitScript(`{
    const { now } = Date;
    window.ahead = 10_800_000;
    Date = new Proxy(Date, { construct: (Date, given) => new Date(...(given.length ? given : [Date.now()])) });
    Date.now = () => now() + ahead;
  }`);
  await page.goto(linkFor(venue.platform, accountOf(venue.platform, 'Ida')));
  await openProgramme(page);
  await filter(page, { search: 'Night Shift' });
  await page.locator('.agendaItemRow').click();
  const join = page.getByRole('button', { name: 'Join Live Session' });
  await join.waitFor();
  // Now a day ahead, 86,400,000 ms. The difference that the app keeps must turn to about minus
  // that, which begins with -864. Only once it has is it worth looking at the button again: before
  // that, it could be left from the earlier clock.
  await page.evaluate('window.ahead = 86_400_000');
  await expect.poll(() => keptOn(page)).toContain('"ServerTimeDiff":-864');
  await join.waitFor();
});

it('keeps its filter, its items and what the organiser has changed for a start without a network', async () => {
  const page = await arriveAsIda('Europe/Copenhagen');
  await filter(page, { track: 'Rain & Heat', time: 'Afternoon' });
  await expect.poll(() => rows(page)).toEqual([expect.stringContaining('Shade Before Signs')]);
  // Said only, not published: nothing but the message can bring it to the device.
  const item = itemCalled('Shade Before Signs');
  // Sends the message and returns what the device keeps. The poll below repeats both, so it
  // doesn't matter if the first message comes before the page listens.
  const move = () => {
    venue.platform.hub.send(everybody(), 'sessionsUpdated', { ...item, ItemId: item.Id, Location: 'Under the Limes' });
    return keptOn(page);
  };
  await expect.poll(async () => (await move()).includes('Under the Limes')).toBe(true);
  const found = [expect.stringMatching(/Shade Before Signs.*Under the Limes/)];
  await expect.poll(() => rows(page)).toEqual(found);

  // Without a service worker in charge, the reload below would find no page at all.
  await page.evaluate(() => navigator.serviceWorker.ready);
  await page.context().setOffline(true);
  await page.reload();
  await openProgramme(page);
  // The filter isn't set again after the reload: the same single row shows that filter, item and
  // new place were all kept.
  await expect.poll(() => rows(page)).toEqual(found);
});

it('tells the truth everywhere after it has missed a change', async () => {
  const page = await arriveAsIda('Europe/Copenhagen');
  const item = itemCalled('Ride: The Green Wave');
  await filter(page, { search: item.Name });
  await page.getByText(item.Name).click();
  await press(page, 'Add to starred items');
  // A second page in the same context, so both share one sign-in and one storage. It must show
  // both items before the changes, or it would simply load the new places.
  const otherWindow = await page.context().newPage();
  await otherWindow.setViewportSize({ width: 1440, height: 3000 });
  await otherWindow.goto(page.url());
  await press(otherWindow, 'My Agenda');
  await otherWindow.getByText(item.Name).waitFor();
  await otherWindow.getByText('Train to Copenhagen').waitFor();

  // Entries of her agenda needn't carry a session's details; the first that does is the one to
  // change.
  const own = accountOf(venue.platform, 'Ida').contactData.find(({ name }) => name === 'MyAgendas')?.data;
  const booked = (own as { AgendaItemDetails?: { Id: string } }[]).find((entry) => entry.AgendaItemDetails);
  // Both changes fall into the time away. Afterwards the first page must correct its open detail
  // and the list behind it, and the other window both of its items.
  await whileAway(venue.platform, everybody(), async () => {
    await change(item, { place: 'The Old Depot' });
    await change(booked?.AgendaItemDetails ?? item, { place: 'The Roof' });
  });
  await page.locator('.agendaDetail').getByText('The Old Depot').waitFor();
  await back(page);
  await expect.poll(() => rows(page)).toEqual([expect.stringContaining('The Old Depot')]);
  for (const place of ['The Old Depot', 'The Roof']) await otherWindow.getByText(place).first().waitFor();
});

it('closes the filter at the browser’s Back, and only then the card', async () => {
  const page = await arriveAsIda('Europe/Copenhagen');
  await press(page, 'Filter');
  await page.getByRole('dialog').waitFor();
  await page.goBack();
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  // `isVisible` doesn't wait, so the dialog has to be gone before this look means anything.
  expect(await page.getByRole('tab', { selected: true }).isVisible()).toBe(true);
  await page.goBack();
  await page.locator('#home').waitFor();
});

it('asks for the terms of a session once, and opens it as it is by then', async () => {
  const page = await arriveAsIda('Europe/Copenhagen');
  await filter(page, { search: 'Parklet' });
  const heading = page.getByRole('heading', { name: 'Session', level: 1 });
  const tapSession = () => page.locator('.agendaItemRow').click();

  await tapSession();
  await page.getByRole('button', { name: 'Cancel' }).click();
  // Cancelling must not count as accepting: the session stays closed, and the next tap asks again.
  expect(await heading.count()).toBe(0);
  await tapSession();
  const name = 'Build a Parklet After Lunch';
  await change(itemCalled('Build a Parklet'), { name });
  // The new name has to reach the open dialog before the terms are accepted, so that the session
  // can be checked to open under it.
  await page.getByRole('dialog').getByRole('heading', { name }).waitFor();
  await page.getByRole('button', { name: 'I will be careful' }).click();
  await heading.waitFor();
  await page.getByRole('heading', { name, level: 2 }).waitFor();
  const accepted = { context: 'Accepted Terms & Conditions for Build a Parklet Before Lunch' };
  await expect.poll(() => venue.platform.activity).toContainEqual(expect.objectContaining(accepted));

  await back(page);
  // No button is pressed this time: the heading can only come if the terms aren't asked for again.
  await tapSession();
  await heading.waitFor();
});

it('reports terms that were accepted without a network, also when the browser is killed', async () => {
  const page = await arriveAsIda('Europe/Copenhagen');
  const openSession = async () => {
    await filter(page, { search: 'Parklet' });
    await page.locator('.agendaItemRow').click();
  };
  const reports = () => venue.platform.activity.filter(({ context }) => String(context).startsWith('Accepted Terms'));
  // Reports of earlier tests are still on the platform, so only the difference counts.
  const before = reports().length;
  await page.evaluate(() => navigator.serviceWorker.ready);
  await page.context().setOffline(true);
  await openSession();
  await press(page, 'I will be careful');
  const heading = page.getByRole('heading', { name: 'Session', level: 1 });
  await heading.waitFor();
  // A killed browser loses the last minute of it.
  await page.evaluate(() => localStorage.clear());
  await page.context().setOffline(false);
  await page.reload();

  // With local storage emptied, the report has to come from elsewhere on the device. Exactly one
  // more is expected.
  await expect.poll(() => reports().length).toBe(before + 1);
  await openProgramme(page);
  await openSession();
  // The acceptance was kept too, as the session opens without asking.
  await heading.waitFor();
});
