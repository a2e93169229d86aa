/*
 * Checks that scans at session doors reach the platform exactly once and under the right name, and
 * that the entrance admits an attendee only on the platform's word. The first test gathers scans
 * without a network, hands the device to somebody else, and then disturbs the sending on purpose
 * before comparing the platform's list with what was scanned. The second sets the platform's
 * answer before each round of scanning and reads what the phone says. Both look into the state of
 * the check-in feature directly.
 */
import type { BrowserContext, Page } from 'playwright';
import { afterAll, beforeAll, expect, it } from 'vitest';
import type { Account } from '../platform/EventContent';
import { checkInFeature } from '../platform/features/checkIn/checkInFeature';
import { programmeOf } from '../platform/features/programme/programmeOf';
import { accountOf, back, linkFor, openVenue, press, type Venue } from './attendees';

const MINUTE = 60_000;

let venue: Venue;
beforeAll(async () => {
  venue = await openVenue();
});
afterAll(() => venue.close());

/** Opens the event's own link for the account, as a new window of the device where there is one. */
async function arriveAs(account: Account, device?: BrowserContext) {
  // Opening the link signs the account in. Given a device, the new window shares its storage, and
  // so whatever an earlier attendee has left there.
  const address = linkFor(venue.platform, account);
  if (!device) return venue.arrive(address);
  const page = await device.newPage();
  await page.goto(address);
  return page;
}

/** Scans from the list; a check-in opens its session. */
async function scan(page: Page, code: string, { online = false } = {}) {
  await press(page, 'Scan In');
  await page.getByRole('textbox').fill(code);
  await page.getByRole('textbox').press('Enter');
  if (!online) await page.getByText('processed when you are online').waitFor();
  await press(page, 'OK');
  // A code that ends in AgendaItemAttendanceCheckIn has opened a session, so one step back leads
  // to the list; one that ends in CheckOut has not left it.
  if (code.endsWith('CheckIn')) await back(page);
}

async function signOut(page: Page) {
  await press(page, 'Home');
  await press(page, 'Log out');
  await press(page, 'Yes');
}

/** Ten doors, one a minute: in to and out of the sessions that are still to end. */
function walkThroughDoors(now: number) {
  // The ten scans take minutes 0 to 9, so a session that ends more than 20 minutes from now is
  // still running at its last scan.
  const sessions = programmeOf(venue.platform.event).filter(
    ({ CheckOutMethod, EventTimeZoneEndDate }) =>
      CheckOutMethod === 'QRCode' && EventTimeZoneEndDate > now + 20 * MINUTE,
  );
  // Five sessions with two ways each make ten doors. The third session, for example, is entered at
  // minute 4 and left at minute 5.
  return sessions
    .slice(0, 5)
    .flatMap(({ AgendaItemId }) => ['CheckIn', 'CheckOut'].map((way) => ({ AgendaItemId, way })))
    .map(({ AgendaItemId, way }, minute) => ({
      AgendaId: AgendaItemId,
      Action: `AgendaItemAttendance${way}`,
      time: now + minute * MINUTE,
    }));
}

it('loses no scan, sends none twice and none in another attendee’s name', async () => {
  const { platform } = venue;
  const ida = accountOf(platform, 'Ida');
  const mateo = accountOf(platform, 'Mateo');
  const { passages } = platform.stateOf(checkInFeature).doors;
  const doors = walkThroughDoors(Date.now());
  const eventId = platform.event.configuration.MobileAppPreferences.EventId;
  let page = await arriveAs(ida);
  const device = page.context();
  await press(page, 'Programme');
  await page.getByRole('button', { name: 'Scan In' }).waitFor(); // the agenda is on the device
  // The app is opened again without a network further on, which works only once the service worker
  // is ready.
  await page.evaluate(() => navigator.serviceWorker.ready);
  await device.setOffline(true);

  for (const [position, { AgendaId, Action, time }] of doors.entries()) {
    // After five scans the window is replaced, so the first half has to outlive the page that took
    // it.
    if (position === 5) {
      const address = page.url();
      await page.close();
      page = await device.newPage();
      await page.goto(address);
      await press(page, 'Programme');
    }
    // Only what the page takes for the present is fixed, so each scan gets a minute of its own
    // without any waiting.
    await page.clock.setFixedTime(time);
    await scan(page, `${eventId}_${AgendaId}_${Action}`);
  }
  await signOut(page);
  await page.getByText('currently offline').waitFor();

  await device.setOffline(false);
  await page.close();
  page = await arriveAs(mateo, device);
  await press(page, 'Programme');
  await scan(page, `${eventId}_${doors[0]?.AgendaId}_AgendaItemAttendanceCheckIn`, { online: true });
  // Ida's ten scans are still on the device. With Mateo signed in, nothing but his own may be
  // sent.
  await expect.poll(() => passages.map(({ ContactId }) => ContactId)).toEqual([mateo.details.Id]);
  await signOut(page);

  // Off and on again at once, so the app sees the network return while it may still be sending.
  const loseNetwork = async () => {
    await device.setOffline(true);
    await device.setOffline(false);
  };
  let sent = 0;
  // Counts attempts, including those that fail. The fourth gets no answer, the sixth never leaves,
  // and during the eighth the network drops and returns.
  await device.route(/background-jobs/, async (route) => {
    sent += 1;
    if (sent === 4) {
      await route.fetch(); // the platform has it, but the app ends before it knows
      await page.close();
    } else if (sent === 6) {
      await route.abort();
      await loseNetwork();
    } else {
      if (sent === 8) await loseNetwork();
      await route.continue();
    }
  });
  page = await arriveAs(ida, device);
  // The handler closes the page at the fourth request; a new one then has to carry on with the
  // rest.
  await expect.poll(() => page.isClosed()).toBe(true);
  await arriveAs(ida, device);

  // The platform keeps whole minutes: 10:04:37.123Z becomes 10:04+00:00. As the scans are a minute
  // apart, no two fall together.
  const expected = doors.map(({ AgendaId, Action, time }) => ({
    ContactId: ida.details.Id,
    AgendaId,
    Action,
    Date: `${new Date(time).toISOString().slice(0, 16)}+00:00`,
  }));
  const ofIda = () => passages.filter(({ ContactId }) => ContactId === ida.details.Id);
  // Compares order and number as well, so a scan that is missing, repeated or out of turn fails.
  await expect.poll(ofIda).toEqual(expected.map((passage) => expect.objectContaining(passage)));
  expect(sent).toBe(doors.length + 2); // one without an answer, one that never left
}, 120_000);

it('lets an attendee in at the entrance once, and only when the platform says so', async () => {
  const { platform } = venue;
  const greta = accountOf(platform, 'Greta');
  const { entrance } = platform.stateOf(checkInFeature);
  const phone = await venue.arrive(`${linkFor(platform, greta)}&phone=Android`);
  // The code is handed to the phone by the platform and not typed, so it has to wait until a phone
  // is scanning.
  async function scanArch() {
    await press(phone, 'Arrive');
    await press(phone, 'Scan Now');
    await expect.poll(() => platform.phones.connected.some(({ isScanning }) => isScanning)).toBe(true);
    for (const { id } of platform.phones.connected) {
      platform.phones.tell(id, { type: 'scan', code: entrance.code });
    }
  }

  entrance.answers.set(greta.details.Id, 'NoQueue');
  await scanArch();
  await phone.getByText('Arrive is not available').waitFor();
  await press(phone, 'OK');

  entrance.answers.set(greta.details.Id, 'unconfirmed');
  await scanArch();
  await phone.getByText('Please Wait').waitFor();
  // The answer stays "unconfirmed", but a scan after the reload brings a different message from
  // the first.
  await phone.reload();
  await scanArch();
  await phone.getByText('We are checking you in').waitFor();
  await press(phone, 'OK');

  // No further scan follows: the welcome has to come from the confirmation alone.
  entrance.confirm(greta);
  await phone.getByText('Welcome, Greta').waitFor();
  await press(phone, 'OK');
  await phone.reload();
  // The home screen must be drawn first, as the count that follows does not wait and would find
  // nothing on an empty page.
  await phone.getByRole('button', { name: 'Programme' }).waitFor();
  expect(await phone.getByRole('button', { name: 'Arrive' }).count()).toBe(0);
}, 60_000);
