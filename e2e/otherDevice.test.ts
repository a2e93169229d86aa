/*
 * Signs the same attendee in on two devices and checks that an answer on one closes the question
 * on the other. Maren's part is played by requests to the organiser's page, so only Ida needs
 * browsers. Within the first test each step builds on the meeting left by the step before.
 */
import type { Page } from 'playwright';
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { accountOf, openVenue, press, type Venue } from './attendees';
import { arriveListening } from './listening';

vi.setConfig({ testTimeout: 180_000 });

let venue: Venue;
beforeAll(async () => {
  venue = await openVenue({ withoutCameras: true });
});
afterAll(() => venue.close());

/** Maren Holt does something about Ida, as on the organiser's page. */
function marenDoes(what: string) {
  const { origin, event } = venue.platform;
  const maren = event.attendees.find(({ DisplayName }) => DisplayName === 'Maren Holt');
  const act = { do: what, as: maren?.ContactId ?? '', withId: accountOf(venue.platform, 'Ida').details.Id };
  return fetch(`${origin}/organiser/actAsAttendee`, { method: 'POST', body: new URLSearchParams(act) });
}

const notice = (page: Page, name: string) => page.getByRole('dialog', { name });
/**
 * A dialog that was never there counts as gone too, so a wait with onBoth beforehand proves that
 * it had been open.
 */
const isGone = (page: Page, name: string) => notice(page, name).waitFor({ state: 'detached' });

it('asks nothing on one device that was answered on the other', async () => {
  const arrive = () => arriveListening(venue, 'Ida', (id) => `meetingHubConnection_${id}`);
  const [phone, tablet] = [await arrive(), await arrive()];
  const onBoth = (name: string) => Promise.all([phone, tablet].map((page) => notice(page, name).waitFor()));

  await marenDoes('connect');
  await onBoth('Connection Requested');
  await press(tablet, 'Accept');
  await isGone(phone, 'Connection Requested');

  await marenDoes('meetNow');
  await onBoth('Meeting Request');
  // The phone has only begun an answer when the tablet accepts; the request must still vanish from
  // the phone.
  await press(phone, 'Alternate');
  await press(tablet, 'Accept Meeting');
  await onBoth('Meeting Starting Now');
  await isGone(phone, 'Meeting Request');

  await press(phone, 'Join');
  await phone.getByText('Waiting for Maren').waitFor();
  await isGone(tablet, 'Meeting Starting Now');
  await marenDoes('cancelMeeting');
  await onBoth('Meeting Cancelled');
  await isGone(phone, 'Meeting Starting Now');

  await marenDoes('meetNow');
  await press(phone, 'Accept Meeting');
  await press(phone, 'Join');
  // This only opens the confirmation. It stays unanswered on purpose, so that Maren's joining has
  // something to close.
  await press(phone, 'Cancel Meeting');
  await notice(phone, 'Confirmation').waitFor();
  await isGone(tablet, 'Meeting Starting Now');
  await marenDoes('joinMeeting');
  await isGone(phone, 'Confirmation');
  await phone.getByText('Waiting for Maren Holt').waitFor();
  // Unlike waitFor, count looks once and does not wait.
  expect(await notice(tablet, 'Meeting Starting Now').count()).toBe(0);
});

it('asks no more for answers that were given on the other', async () => {
  const arrive = () => arriveListening(venue, 'Ida', (id) => `favoriteItems_${id}`);
  const devices = [await arrive(), await arrive()] as const;
  for (const page of devices) {
    await press(page, 'How Was It?');
    await page.getByText('Kerb & Canopy as a Whole').click();
    await page.getByLabel('Partly agree').check();
  }
  const [phone, tablet] = devices;
  await press(phone, 'Send');
  await phone.getByText('Survey Sent').waitFor();
  // The tablet has ticked an answer but not sent it; its form must go all the same.
  await tablet.getByLabel('Partly agree').waitFor({ state: 'detached' });
});
