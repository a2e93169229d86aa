/*
 * Plays the game on several phones and checks that each feat is rewarded once, whether it is
 * repeated, raced for, done offline or reported by a beacon. Scans, answers and posts go through
 * the pages; points, beacons and rows are also fed straight into the platform. The results are
 * read from toasts, point circles and storage. Points stay on the shared venue from test to test,
 * so the expected sums depend on the order of the tests.
 */
import type { Page } from 'playwright';
import { afterAll, beforeAll, describe, expect, it, vi } from 'vitest';
import { goalIdOf } from '../platform/event/pages/leafHunt';
import { gamificationFeature } from '../platform/features/gamification/gamificationFeature';
import { where } from '../src/data/cloud/values';
import { accountOf, linkFor, onTop, openVenue, press, type Venue } from './attendees';

// Up to two phones start within one test.
vi.setConfig({ testTimeout: 120_000, hookTimeout: 120_000 });

let venue: Venue;
let ida: Page;
let mateo: Page;

beforeAll(async () => {
  venue = await openVenue();
  [ida, mateo] = await Promise.all([openGame('Ida'), openGame('Mateo')]);
});
afterAll(() => venue.close());

/**
 * Waits for the words shown to somebody without a rank, so it works only before that attendee has
 * earned points. The device text is appended to the link as a further parameter.
 */
async function openGame(name: 'Ida' | 'Mateo' | 'Greta', device = '') {
  const page = await venue.arrive(linkFor(venue.platform, accountOf(venue.platform, name)) + device);
  await page.getByRole('button', { name: /Leaf Hunt/ }).click();
  await page.getByText('No rank yet').waitFor();
  await noteToasts(page);
  return page;
}

/** A toast is gone after seconds, and a busy machine may look too late. So the page keeps a copy of each. */
const noteToasts = (page: Page) =>
  page.evaluate(() => {
    // The copies lie in the head, outside the observed body, so adding one does not trigger the
    // observer again. They belong to this document and are lost on a reload.
    const copies = document.head.appendChild(document.createElement('template')).content;
    const seen = new WeakSet<Element>();
    new MutationObserver(() => {
      for (const toast of document.querySelectorAll('.rewardToast')) {
        // The observer fires for changes anywhere in the body, so a toast is met many times while
        // it is visible. The set makes sure it is copied once.
        if (!seen.has(toast)) copies.append(toast.cloneNode(true));
        seen.add(toast);
      }
    }).observe(document.body, { childList: true, subtree: true });
  });

/**
 * For a template element, innerHTML gives the markup of its content, which here means the
 * collected copies.
 */
const toastsOf = (page: Page) => page.locator('head template').innerHTML();
const toast = (page: Page, markup: string) => expect.poll(() => toastsOf(page)).toContain(markup);

async function scan(page: Page, code: string) {
  await press(page, 'Scan Now');
  await page.locator('.messageBox__field').fill(code);
  await page.keyboard.press('Enter');
}

async function read(page: Page, message: string) {
  await page.getByText(message).waitFor();
  await press(page, 'OK');
}

/**
 * The exact name matters: otherwise 15 POINTS would also be found within 115 POINTS.
 */
const circle = (page: Page, name: string) => page.getByRole('img', { name, exact: true }).waitFor();
const openTab = (page: Page, name: string) => page.getByRole('tab', { name }).click();

describe('the game', () => {
  it('rewards a stand once, and a right answer once', async () => {
    // The id is sent in capitals to show that letter case does not matter in a scanned code.
    const stand = `${goalIdOf('ExhibitorStandVisit').toUpperCase()},a2`;
    await scan(ida, stand);
    await toast(ida, '+ 15 POINTS');
    await circle(ida, '15 POINTS');
    await ida.getByText(/MY RANK #\d+/).waitFor();
    await scan(ida, stand);
    await read(ida, 'You have already completed this goal');
    // A question has to be answered in the list of goals. Scanning its id must not earn anything.
    await scan(ida, `${goalIdOf('TriviaQuestion')},a2`);
    await read(ida, 'We do not know this code.');

    await openTab(ida, 'Goals');
    const question = ida.getByRole('button', { name: /^How Old Is the Lime Tree.*sign/ });
    await question.click();
    await press(ida, 'Send');
    await read(ida, 'Please choose an answer first.');
    await ida.getByRole('radio', { name: '127 years' }).check();
    // The double click tries to send the same answer twice. It may be rewarded only once.
    await ida.getByRole('button', { name: 'Send', exact: true }).dblclick();
    await read(ida, 'That is right.');
    await question.click();
    await press(ida, 'Send');
    await read(ida, 'You have already answered this one.');

    await openTab(ida, 'Badges');
    await ida.getByRole('button', { name: 'Seedling Completed' }).waitFor();
    await ida.getByRole('button', { name: 'Street Tree 2/6' }).waitFor();
    await openTab(ida, 'Prizes');
    await circle(ida, '5 TO SPEND');
  });

  it('rewards an answer that was given without a network, also when the browser is killed', async () => {
    const phone = await openGame('Mateo');
    // The page can be reloaded later and the answer kept offline only with the app's worker in
    // place, so the test waits for it before cutting the network.
    await phone.evaluate(() => navigator.serviceWorker.ready);
    await phone.context().setOffline(true);
    await openTab(phone, 'Goals');
    const question = phone.getByRole('button', { name: /^How Old Is the Lime Tree.*sign/ });
    await question.click();
    await phone.getByRole('radio', { name: '127 years' }).check();
    await press(phone, 'Send');
    await read(phone, 'That is right.');
    // A killed browser loses the last minute of it.
    await phone.evaluate(() => localStorage.clear());
    await phone.context().setOffline(false);
    await phone.reload();

    await phone.getByRole('button', { name: /Leaf Hunt/ }).click();
    // The reward arrives although localStorage was emptied, so the answer must also have been kept
    // elsewhere.
    await circle(phone, '30 POINTS');
    await openTab(phone, 'Goals');
    await question.click();
    await phone.getByRole('radio', { name: '127 years' }).check();
    await press(phone, 'Send');
    await read(phone, 'You have already answered this one.');
    await phone.close();
  });

  it('gives the last reward to one of two who race for it', async () => {
    const goalId = goalIdOf('GoldenLeaf');
    const racers = [ida, mateo];
    // Both codes are typed in beforehand, so that only the Enter key is left for the race and the
    // two requests start as close together as possible.
    for (const page of racers) {
      await press(page, 'Scan Now');
      await page.locator('.messageBox__field').fill(`${goalId},gold`);
    }
    const rows = () => venue.platform.storage.rows('gr', where`PartitionKey eq ${goalId}`);
    await Promise.all(racers.map((page) => page.keyboard.press('Enter')));
    async function outcomeOf(page: Page) {
      if ((await toastsOf(page)).includes('+ 100 POINTS')) return 'won';
      // Neither sign may be there yet. The third word keeps the poll going until both pages have
      // their result.
      return (await page.locator('.goalMessage', { hasText: 'missed' }).count()) ? 'missed' : 'waiting';
    }
    // Sorting makes the check independent of who wins. The stored rows then confirm that just one
    // reward was given.
    await expect.poll(async () => (await Promise.all(racers.map(outcomeOf))).sort()).toEqual(['missed', 'won']);
    await expect.poll(rows).toHaveLength(1);
    // The shared pages end here; tests further down open their own.
    await Promise.all(racers.map((page) => page.close()));
  });

  it('tells a phone by push of a beacon and of the organiser’s points, and catches up after being offline', async () => {
    const { phones } = venue.platform;
    const { game } = venue.platform.stateOf(gamificationFeature);
    const greta = accountOf(venue.platform, 'Greta').details.Id;
    const phone = await openGame('Greta', '&phone=Android');
    const bench = goalIdOf('LocationBeacon');
    // Takes the first connected phone, so no other phone may be connected during this test.
    const ranged = () => phones.connected[0]?.beacons;
    await expect.poll(ranged).toEqual([bench]);
    const id = phones.connected[0]?.id ?? '';

    phones.tell(id, { type: 'beacon', identifier: bench });
    // The same beacon is reported twice, yet the circle must stop at 25 points.
    phones.tell(id, { type: 'beacon', identifier: bench });
    await toast(phone, 'Find the Quiet Corner');
    await circle(phone, '25 POINTS');

    await game.givePoints(greta, 1000, 'For <b>you</b>');
    // The reason contains markup, and the toast must show it as plain text: the brackets appear
    // escaped in the copy.
    await toast(phone, 'For &lt;b&gt;you&lt;/b&gt;');
    await toast(phone, 'fa-trophy-alt');
    await phone.getByText('MY RANK #1', { exact: true }).waitFor();
    await phone.locator('.gamificationLeaders').first().getByText('Greta Lindqvist').waitFor();

    phones.tell(id, { type: 'offline' });
    await expect.poll(() => phones.connected[0]?.isOnline).toBe(false);
    const row = { PartitionKey: 'other', RowKey: `${greta}_1`, Points: 5 };
    // Writing the row directly goes round the game, so the phone is told nothing and has to ask by
    // itself once it is online. The total is 25 for the beacon, 1000 from the organiser and 5 from
    // this row, 1030 together.
    await venue.platform.storage.putRow({ prefix: 'gr', row });
    phones.tell(id, { type: 'online' });
    await circle(phone, '1030 POINTS');

    await press(phone, 'Home');
    // Outside the game the phone must stop looking for beacons.
    await expect.poll(ranged).toEqual([]);
    await phone.close();
  });

  it('rewards a post on the wall, its first comment, and its author for that comment', async () => {
    const { platform } = venue;
    const atTheWall = async (name: 'Ida' | 'Mateo') => {
      const phone = await venue.arrive(`${linkFor(platform, accountOf(platform, name))}&phone=iOS`);
      await phone.locator('#home').getByRole('button', { name: 'The Wall' }).first().click();
      // Toasts from before this call may be missed, so it comes ahead of the first post or
      // comment.
      await noteToasts(phone);
      return phone;
    };
    const write = (page: Page, text: string) => onTop(page).locator('textarea').fill(text);

    const author = await atTheWall('Ida');
    await author.locator('.newPostBar').click();
    await write(author, 'Hedges, anybody?');
    await press(author, 'Post');
    await toast(author, 'First Words on the Wall');

    const reader = await atTheWall('Mateo');
    await reader.locator('.wallPost', { hasText: 'Hedges, anybody?' }).getByLabel('Comments, 0').click();
    await write(reader, 'Here!');
    await press(reader, 'POST');
    // One comment earns two rewards. The author does nothing for the second toast, which must
    // reach the open page by itself.
    await Promise.all([toast(reader, 'Answer Somebody'), toast(author, 'Start a Conversation')]);
  });
});
