/*
 * Follows meetings from the call to join, through the room, to the requests and notes in the
 * diary. Meetings come about either through the organiser's forms or by arranging them directly in
 * the platform's diaries, and the pages have to catch up with that state through the hub, by
 * loading anew or by their own clock. Network failures are made with routes that are set and
 * lifted around the step in question. All tests share one venue and its storage, so a meeting
 * stays in the diary for later tests unless it is removed.
 */
import type { Page } from 'playwright';
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { meetingsFeature } from '../platform/features/meetings/meetingsFeature';
import { DAY_MS, MINUTE_MS } from '../src/core/time/wallClock';
import { accountOf, back, linkFor, onTop, openVenue, press, type Venue } from './attendees';
import { arriveListening } from './listening';

vi.setConfig({ testTimeout: 120_000 });

let venue: Venue;
beforeAll(async () => {
  venue = await openVenue({ withoutCameras: true });
  await venue.platform.storage.start();
});
afterAll(() => venue.close());

const contactIdOf = (name: 'Ida' | 'Mateo') => accountOf(venue.platform, name).details.Id;

/**
 * The group awaited here is that of the whole event, so the contact id that is handed in goes
 * unused.
 */
const arriveAs = (name: 'Ida' | 'Mateo') =>
  arriveListening(venue, name, () => venue.platform.event.configuration.MobileAppPreferences.EventId);

/** As on the platform's page. */
const organise = (form: string, fields: Record<string, string>) =>
  fetch(`${venue.platform.origin}/organiser/${form}`, { method: 'POST', body: new URLSearchParams(fields) });

const startMeeting = () =>
  organise('startMeeting', { attendee: contactIdOf('Ida'), partner: contactIdOf('Mateo'), minutes: '10' });

/** A room counts them down. */
const LAST_SECONDS_MS = 10_000;

const room = (page: Page) => page.locator('#preScheduledMeetingTwilioRoom');

const notice = (page: Page) => page.getByRole('dialog', { name: 'Meeting Starting Now' });
const answer = (page: Page, button: 'Join' | 'Ignore') => notice(page).getByRole('button', { name: button }).click();

async function expectTogether(ida: Page, mateo: Page) {
  await room(ida).getByRole('heading', { name: 'Mateo Romero' }).waitFor();
  await room(mateo).getByRole('heading', { name: 'Ida Bruun' }).waitFor();
}

it('brings two attendees together in their meeting, and ends it for both', async () => {
  const devices = await Promise.all([arriveAs('Ida'), arriveAs('Mateo')]);
  const [ida, mateo] = devices;
  const atTheEnd = () => Promise.all(devices.map((page) => room(page).waitFor({ state: 'detached' })));

  await startMeeting();
  // Ignoring the call declines nothing: both can still join, Ida by way of the agenda and Mateo by
  // way of the diary.
  await Promise.all(devices.map((page) => answer(page, 'Ignore')));
  await ida.reload(); // It isn't announced again: there is one Join to press.
  await press(ida, 'My Agenda');
  await ida.locator('.myAgendaRow', { hasText: 'Video room' }).click();
  await press(ida, 'Join');
  await press(mateo, 'My Meetings');
  await mateo.locator('.meetingRow', { hasText: 'Ida Bruun' }).click();
  await press(mateo, 'Join');
  await expectTogether(ida, mateo);
  const [meeting] = venue.platform.stateOf(meetingsFeature).running;
  await organise('runMeeting', { meeting: meeting?.id ?? '', do: 'end' });
  await atTheEnd();
  await Promise.all(devices.map((page) => page.getByText('This meeting has ended').waitFor()));
  await Promise.all(devices.map((page) => press(page, 'OK')));

  // This second meeting isn't ended by the organiser but runs out, so each page has to close its
  // room by its own clock.
  await startMeeting();
  await Promise.all(devices.map((page) => answer(page, 'Join')));
  await expectTogether(ida, mateo);
  const end = venue.platform.stateOf(meetingsFeature).running[0]?.end ?? 0;
  for (const page of devices) {
    await page.route(/FetchComponentKeys/, (route) => route.abort()); // It would tell that the clock is wrong.
    await page.clock.install();
    // The clock jumps to 5,000 ms before the end and stands still there. That is within the last
    // 10,000 ms, so the countdown stays on show for as long as the check needs, and nobody waits
    // out the ten minutes.
    await page.clock.pauseAt(end - LAST_SECONDS_MS / 2);
  }
  await room(ida).locator('.countdownCover').waitFor();
  // Time moves on only after the countdown has been seen; the remaining five seconds then pass on
  // both pages.
  await Promise.all(devices.map(({ clock }) => clock.resume()));
  await atTheEnd();
});

it('asks on each device of an attendee what the diary holds now, until one of them has the answer', async () => {
  const { platform } = venue;
  const diaries = platform.stateOf(meetingsFeature);
  diaries.clearTheHour(); // What is on already would be announced first.
  const parties = [contactIdOf('Mateo'), contactIdOf('Ida')] as const;
  const now = Date.now();
  // Begun a minute ago and with ten to go, the meeting is already on when the devices arrive.
  const [start, end] = [now - MINUTE_MS, now + 10 * MINUTE_MS];
  const running = diaries.arrange({ parties, start, end, table: 'Table 4' });
  // No group has to be joined first, because the app can find a running meeting in the diary on
  // arrival.
  const arrive = () => venue.arrive(linkFor(platform, accountOf(platform, 'Ida')));
  const devices = [await arrive(), await arrive()] as const;
  const [phone, laptop] = devices;
  await Promise.all(devices.map((page) => notice(page).getByText('Table 4').waitFor()));
  // One answer counts for the attendee, so the laptop has to stop asking as well.
  await answer(phone, 'Ignore');
  await notice(laptop).waitFor({ state: 'detached' });

  await Promise.all(devices.map((page) => press(page, 'My Meetings')));
  // Both diaries are open by now and don't have this request yet. The visibility event below makes
  // them load again.
  const asked = diaries.arrange({ parties, start: now + DAY_MS, end: now + DAY_MS + MINUTE_MS, status: 'Requested' });
  const accept = (page: Page) =>
    page.locator('.meetingRow', { hasText: 'Mateo' }).getByRole('button', { name: 'Accept Meeting' });
  for (const page of devices) {
    // The attendee comes back from another app.
    await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
    await page.locator('.dateDataView').getByRole('tab').last().click();
    await accept(page).click();
  }
  // Both devices have the question open at this point. The phone's Yes has to close the laptop's
  // dialog and then take away its button.
  await press(phone, 'Yes');
  await laptop.getByRole('dialog', { name: 'Accept Meeting' }).waitFor({ state: 'detached' });
  await accept(laptop).waitFor({ state: 'detached' });

  await laptop.locator('.meetingRow', { hasText: 'Mateo' }).first().click();
  // Both meetings are removed, so it doesn't matter which of them the laptop has open. Dropping
  // the connections afterwards leaves the page to find out once it is back in touch.
  for (const meeting of [running, asked]) diaries.remove(meeting);
  platform.hub.dropAll();
  await laptop.getByText('Meeting Cancelled').waitFor();
});

it('has an answer and a request in the diary, though the network fails in between', async () => {
  const ida = await arriveAs('Ida');
  const lastDay = () => ida.locator('.dateDataView').getByRole('tab').last().click();
  const accept = ida.getByRole('button', { name: 'Accept Meeting' });
  await press(ida, 'My Meetings');
  await lastDay();
  await accept.waitFor();
  const diary = /GetMeetings/;
  // Only loading the diary fails; the acceptance itself goes through. That is why the button is
  // gone once the diary can be loaded again, without a second answer.
  await ida.route(diary, (route) => route.abort());
  await accept.click();
  await press(ida, 'Yes');
  await press(ida, 'OK'); // The diary couldn't be loaded anew.
  await ida.unroute(diary);
  await back(ida);
  await press(ida, 'My Meetings');
  await lastDay();
  await accept.waitFor({ state: 'detached' });

  const asked = ida.locator('.meetingRow', { hasText: 'Asked by a delegate' });
  // The diary may hold such rows already, so the count is compared with itself: from two it would
  // have to become three.
  const before = await asked.count();
  await ida.getByRole('button', { name: 'Request Meeting' }).first().click();
  // The request is made inside an embedded page, and its popup has to close by itself afterwards.
  await ida.frameLocator('iframe').getByRole('button', { name: 'Ask them' }).click();
  await ida.locator('.portalPopup').waitFor({ state: 'detached' });
  await expect.poll(() => asked.count()).toBe(before + 1);
});

it('locks a note that can’t be read, and has all of it when it is opened again', async () => {
  const { platform } = venue;
  const account = accountOf(platform, 'Ida');
  // The note is stored under the first arranged meeting, which has to be the one with Parklet
  // Press that is opened below.
  const [meeting] = platform.stateOf(meetingsFeature).arranged;
  const key = { PartitionKey: account.details.Id, RowKey: meeting?.id ?? '' };
  await platform.storage.putRow({ prefix: 'mn', row: { ...key, Notes: 'Bring cake' } });

  // The blank page comes first so that the route is in place before the app asks for any note.
  const ida = await venue.arrive('about:blank');
  const table = /\/mndemo/;
  await ida.route(table, (route) => route.abort());
  await ida.goto(linkFor(platform, account));
  await press(ida, 'My Meetings');
  await ida.locator('.dateDataView').getByRole('tab').first().click();
  await ida.locator('.meetingRow', { hasText: 'Parklet Press' }).click();
  await press(ida, 'Notes');
  const note = onTop(ida).locator('[name=noteBody]');
  await ida.getByText('Your note could not be loaded yet').waitFor();
  // An empty field that could be written in would let the attendee replace a note they have never
  // seen.
  expect(await note.isEditable()).toBe(false);
  await back(ida);

  await ida.unroute(table);
  await press(ida, 'Notes');
  await expect.poll(() => note.inputValue()).toBe('Bring cake');
  await note.fill('Bring cake and forks');
  // Nothing is pressed to save: leaving the note does it. The second step back leads from the
  // meeting to the diary, where the row shows the new text.
  await back(ida);
  await back(ida);
  await ida.locator('.meetingRow', { hasText: 'Bring cake and forks' }).waitFor();
  const stored = async () => (await platform.storage.rows('mn')).map(({ Notes }) => Notes);
  // A single entry, because the changed note has the same two keys and replaces the old row.
  await expect.poll(stored).toEqual(['Bring cake and forks']);
});
