/*
 * Plays visits to an exhibitor's stand: waiting in the queue, chatting or calling, and losing or
 * giving back a place. Attendees act in browser pages, while the staff are played by direct calls
 * on the stand's state at the platform, which is also where the queue is read. The tests share one
 * venue and one stand, so each has to leave the queue empty, or the positions expected by the next
 * would be wrong. Devices are closed after each test, and some are crashed on purpose to see what
 * the next start puts right.
 */
import type { Page } from 'playwright';
import { afterAll, beforeAll, expect, it, onTestFinished, vi } from 'vitest';
import { exhibitorsFeature } from '../platform/features/exhibitors/exhibitorsFeature';
import type { Stands } from '../platform/features/exhibitors/Stands';
import { accountOf, back, linkFor, onTop, openVenue, press, type Venue } from './attendees';

// Several devices, and staff who take their time.
vi.setConfig({ testTimeout: 120_000 });

const STAND = 'Lindqvist & Daughters';

let venue: Venue;
let stands: Stands;
let standId: string;
beforeAll(async () => {
  venue = await openVenue({ withoutCameras: true });
  stands = venue.platform.stateOf(exhibitorsFeature);
  // The platform's calls ask for the id of the stand, while the pages show its name, so the id is
  // looked up once here.
  standId = stands.exhibitors.find(({ Organization }) => Organization === STAND)?.Id ?? '';
});
afterAll(() => venue.close());

const idOf = (name: 'Ida' | 'Mateo') => accountOf(venue.platform, name).details.Id;

/** A device on which somebody has walked up to the stand. */
async function visit(name: 'Ida' | 'Mateo') {
  const page = await venue.arrive(linkFor(venue.platform, accountOf(venue.platform, name)));
  onTestFinished(() => page.context().close());
  await press(page, 'Market Hall');
  await page.getByText(STAND).click();
  // The stand opens on top of the hall, which stays in the page beneath it. Only a heading in the
  // topmost page shows that the visitor has arrived.
  await onTop(page).getByRole('heading', { name: STAND }).waitFor();
  return page;
}

/**
 * This is the text on the page, so it is compared with '1' and not with 1.
 */
const position = (page: Page) => page.locator('#exhibitorMeetingPositionNumber').textContent();
/**
 * The ids come in the order of the platform's list, and comparing them checks that order too.
 */
const whoWaits = async () => (await stands.visitors(standId)).map(({ contactId }) => contactId);

it('visitors wait in their order, talk with the staff, and are sent away', async () => {
  const [ida, mateo] = await Promise.all([visit('Ida'), visit('Mateo')]);
  // The second tap would hit "Cancel Request".
  await ida.getByRole('button', { name: 'Request Live Chat' }).dblclick();
  await expect.poll(() => position(ida)).toBe('1');
  // Mateo asks only after Ida has been given position 1. Had both asked at once, either could have
  // come first.
  await press(mateo, 'Request Live Meeting');
  await expect.poll(() => position(mateo)).toBe('2');

  await stands.accept(standId, idOf('Ida'));
  // Accepting Ida moves Mateo up from 2 to 1, although the platform still lists her among the
  // visitors: her lines of the chat are read from there next.
  await expect.poll(() => position(mateo)).toBe('1');
  const chat = ida.getByRole('dialog', { name: 'Live Chat' });
  await chat.getByRole('textbox').fill('Do you sell hedges?');
  await press(ida, 'Send');
  const heard = async () => (await stands.visitors(standId)).flatMap(({ lines }) => lines.map(({ text }) => text));
  await expect.poll(heard).toEqual(['Do you sell hedges?']);
  await stands.write(standId, idOf('Ida'), 'Only tall ones.');
  await chat.getByText('Only tall ones.').waitFor();
  await press(ida, 'End Live Chat');
  await chat.waitFor({ state: 'detached' });
  await expect.poll(whoWaits).toEqual([idOf('Mateo')]);

  await stands.accept(standId, idOf('Mateo'));
  // The End button may be in the topmost page or in the cover, so either place will do.
  await onTop(mateo).or(mateo.locator('.cover')).getByRole('button', { name: 'End', exact: true }).waitFor();
  await stands.close(standId, idOf('Mateo'));
  await mateo.getByText('The stand has ended the call').waitFor();
  await press(mateo, 'OK');
  // Here the stand closes a request that was never accepted. The message therefore speaks of a
  // request, where the one before spoke of a call, and the button to ask comes back.
  await press(mateo, 'Request Live Chat');
  await expect.poll(() => position(mateo)).toBe('1');
  await stands.close(standId, idOf('Mateo'));
  await mateo.getByText('The stand has closed your request').waitFor();
  await mateo.getByRole('button', { name: 'Request Live Chat' }).waitFor();

  await press(mateo, 'Request Live Chat');
  await expect.poll(() => position(mateo)).toBe('1');
  await stands.accept(standId, idOf('Mateo'));
  const talk = mateo.getByRole('dialog', { name: 'Live Chat' });
  await talk.getByRole('textbox').waitFor();
  await stands.write(standId, idOf('Mateo'), 'Your code is TREE10');
  await stands.close(standId, idOf('Mateo'));
  await talk.getByText('The stand has ended the chat').waitFor();
  // A closed chat stays on the screen, so that the last line from the staff, here a code, can
  // still be read. It goes away only when the visitor goes back.
  await talk.getByText('Your code is TREE10').waitFor();
  await mateo.goBack();
  await talk.waitFor({ state: 'detached' });
  await onTop(mateo).getByRole('heading', { name: STAND }).waitFor();
});

it('asks before a place in the queue is lost, and gives it back even without a network', async () => {
  const ida = await visit('Ida');
  await press(ida, 'Request Live Meeting');
  await expect.poll(() => position(ida)).toBe('1');
  await back(ida);
  await press(ida, 'No');
  // Read once and not polled: answering No must leave the place as it was, not lose it and win it
  // back.
  expect(await position(ida)).toBe('1');

  await ida.context().setOffline(true);
  await back(ida);
  await press(ida, 'Yes');
  await onTop(ida).getByRole('heading', { name: 'Market Hall' }).waitFor();
  // Offline, Ida gets back to the hall at once, but the platform can't know yet and still lists
  // her. The place is given back after the network returns, which may take a while, hence the
  // longer timeout below.
  expect(await whoWaits()).toEqual([idOf('Ida')]);
  await ida.context().setOffline(false);
  await expect.poll(whoWaits, { timeout: 20_000 }).toEqual([]);
});

async function startAgain(device: Page) {
  // A new page in the same context shares the storage of the old one, as the next run of the app
  // on that device would. It opens the plain link, so it depends on the sign-in that was kept.
  const page = await device.context().newPage();
  await page.goto(venue.platform.link);
  await page.getByRole('button', { name: 'Market Hall', exact: true }).waitFor();
  return page;
}

async function kill(page: Page) {
  const devtools = await page.context().newCDPSession(page);
  // The command isn't awaited, because the page that should answer it is about to die. Its failure
  // is swallowed, as an unhandled rejection would fail the run; the crash event tells when the
  // page is really gone.
  devtools.send('Page.crash').catch(() => {});
  await page.waitForEvent('crash');
}

/** What the device has noted, for the next run, of what began at a stand. */
const begunOn = (page: Page) =>
  page.evaluate(async () => {
    // IndexedDB answers with events rather than promises, so each request is wrapped until its
    // success event. Without a version number the database opens as it is, with no upgrade.
    const open = indexedDB.open('outboxes');
    await new Promise((resolve) => open.addEventListener('success', resolve));
    const keys = open.result.transaction('entries').objectStore('entries').getAllKeys();
    await new Promise((resolve) => keys.addEventListener('success', resolve));
    return keys.result.filter((key) => String(key).startsWith('begunAtStand'));
  });

it('gives back the place of somebody whose app was killed, but not while it waits in another window', async () => {
  const ida = await visit('Ida');
  await press(ida, 'Request Live Chat');
  await expect.poll(() => position(ida)).toBe('1');
  const other = await startAgain(ida);
  await press(other, 'Market Hall');
  await other.getByText('Crownwise').click();
  // By the time this button shows, the second window has started and opened another stand. Only
  // then does it mean something that Ida still has her place at the first one.
  await other.getByRole('button', { name: 'Request Live Chat' }).waitFor();
  expect(await whoWaits()).toEqual([idOf('Ida')]);
  await other.close();

  await kill(ida);
  await startAgain(ida);
  // With the first window dead, the next start finds a request that nobody is waiting for any more
  // and gives the place back.
  await expect.poll(whoWaits, { timeout: 20_000 }).toEqual([]);
});

it('who goes on with another device keeps what they have there when the first one starts again', async () => {
  const [phone, tablet] = [await visit('Ida'), await visit('Ida')];
  await press(phone, 'Request Live Chat');
  await expect.poll(() => position(phone)).toBe('1');
  await press(tablet, 'Request Live Chat');
  // One account has one request at a stand, so asking on the tablet ends the wait on the phone,
  // whose button returns. Asking on the phone again turns it round, and it is the phone that waits
  // when it is killed.
  await phone.getByRole('button', { name: 'Request Live Chat' }).waitFor();
  await press(phone, 'Request Live Chat');
  await tablet.getByRole('button', { name: 'Request Live Chat' }).waitFor();

  await kill(phone);
  await press(tablet, 'Request Live Chat');
  await expect.poll(() => position(tablet)).toBe('1');
  await stands.accept(standId, idOf('Ida'));
  const chat = tablet.getByRole('dialog', { name: 'Live Chat' });
  await chat.waitFor();
  const again = await startAgain(phone);
  // The restarted phone first has to clear its own note of what it began. Checking the queue
  // earlier would prove nothing, since the phone might still withdraw the request that the tablet
  // now holds.
  await expect.poll(() => begunOn(again)).toEqual([]);
  expect(await whoWaits()).toEqual([idOf('Ida')]);
  await press(tablet, 'End Live Chat');
  await expect.poll(whoWaits).toEqual([]);
});

it('keeps the place of somebody who waits while the staff are away, and lets nobody else ask', async () => {
  const ida = await visit('Ida');
  await press(ida, 'Request Live Chat');
  await expect.poll(() => position(ida)).toBe('1');
  await stands.leave(standId);
  const mateo = await visit('Mateo');
  // The notes show that the stand's page has been drawn. Without this wait the count below could
  // be 0 merely because nothing was there yet.
  await onTop(mateo).getByText('My Notes').waitFor();
  expect(await mateo.getByRole('button', { name: 'Request Live Chat' }).count()).toBe(0);

  // Who comes back online asks at once who is there.
  await ida.context().setOffline(true);
  // The app must have noticed the loss before the network returns, or there would be no coming
  // back for it to react to.
  await ida.getByText('You are offline').waitFor();
  await ida.context().setOffline(false);
  await ida.getByText('Nobody is at the stand right now').waitFor();
  stands.comeBack(standId);
  // Ida is accepted without asking again, which works only if her place outlasted the absence of
  // the staff.
  await stands.accept(standId, idOf('Ida'));
  await press(ida, 'End Live Chat');
});

it('an accepted invitation takes the place of the request at the same stand', async () => {
  const ida = await visit('Ida');
  await press(ida, 'Request Live Meeting');
  await expect.poll(() => position(ida)).toBe('1');
  const staff = await venue.arrive(`${venue.platform.origin}/guest.html?as=Greta Lindqvist`);
  await staff.locator('[name=attendee]').selectOption('Ida Bruun');
  await staff.locator('[name=kind]').selectOption("An exhibitor's stand");
  // Used twice, so that the same kind of call can be ended once by the visitor and once by the
  // stand.
  const meetStaff = async () => {
    await press(staff, 'Invite');
    await press(ida, 'Join');
    await ida.locator('.participant', { hasText: 'Greta Lindqvist' }).waitFor();
  };
  await meetStaff();
  await press(ida, 'End');
  // The button to ask is back, and no position: the call took the place of the request, so ending
  // it doesn't return Ida to the queue.
  await ida.getByRole('button', { name: 'Request Live Meeting' }).waitFor();

  await meetStaff();
  // The stand can end this call through the visitor's id, though it began with an invitation and
  // not with a request that was accepted.
  await stands.close(standId, idOf('Ida'));
  await ida.getByText('The stand has ended the call').waitFor();
  await ida.locator('.participant').first().waitFor({ state: 'detached' });
});
