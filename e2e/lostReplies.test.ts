/*
 * Lets three signed-in attendees connect, meet, swap cards and ask a question while their requests
 * fail in the browser. The pages are worked by hand, and the platform's own state is then read to
 * see whether a change was made exactly as wanted. The three devices are opened once and shared,
 * so the tests depend on their order: connections made and routes set by one are still there for
 * the next. Restarting the app on a device clears the page but not its routes.
 */
import type { Page, Route } from 'playwright';
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { connectionsFeature } from '../platform/features/meetingHub/connectionsFeature';
import { meetingsFeature } from '../platform/features/meetings/meetingsFeature';
import { DAY_MS, MINUTE_MS } from '../src/core/time/wallClock';
import { where } from '../src/data/cloud/values';
import { accountOf, onTop, openVenue, press, type Venue } from './attendees';
import { arriveListening } from './listening';
import { openSession, sessionOnStage } from './onStage';

/** The platform does what it is asked, and the network loses its answers. */

vi.setConfig({ testTimeout: 120_000, hookTimeout: 120_000 });

/** Longer than the app goes on asking. */
const AWAY_MS = 8000;

type Name = 'Ida' | 'Mateo' | 'Greta';

let venue: Venue;
let ida: Page;
let mateo: Page;
let greta: Page;
beforeAll(async () => {
  venue = await openVenue({ withoutCameras: true });
  // Each device has joined its own group before the first test begins, so no notice goes out to
  // someone who isn't listening yet.
  [ida, mateo, greta] = await Promise.all([arrive('Ida'), arrive('Mateo'), arrive('Greta')]);
});
afterAll(() => venue.close());

const arrive = (name: Name) => arriveListening(venue, name, (id) => `meetingHubConnection_${id}`);
/**
 * The link names no account: the device is still signed in from its first arrival.
 */
const startAnew = (page: Page) => page.goto(venue.platform.link);
const idOf = (name: Name) => accountOf(venue.platform, name).details.Id;
/**
 * Undefined as long as the two have nothing between them, so callers read it with a question mark.
 */
const between = (one: Name, other: Name) =>
  venue.platform.stateOf(connectionsFeature).connections.between(idOf(one), idOf(other));

/** Of what changes something. */
const loseAnswers = (page: Page, about: RegExp) =>
  page.route(about, async (route) => {
    // A GET usually changes nothing and passes untouched. One with "Component" in its address is
    // treated like a change all the same, and so are all other methods.
    const isRead = route.request().method() === 'GET' && !/Component/.test(route.request().url());
    if (isRead) return route.continue();
    // Fetching first lets the platform make the change, and only then does the page see a network
    // failure. With the abort alone the request would never have arrived, which is a different
    // case.
    await route.fetch();
    await route.abort();
  });

const notice = (page: Page, title: string) => page.getByRole('dialog', { name: title });
/**
 * Counts at once and doesn't wait, so it belongs after a step that shows the work is done.
 */
const failures = (page: Page) => page.getByRole('dialog', { name: 'That did not work' }).count();

async function openPersonPage(page: Page, name: string) {
  await press(page, 'Meet');
  await page.locator('#contactSearch').fill(name);
  await page.locator('.meetingHubContacts').getByText(name).click();
}

it('two connect and agree on a meeting, and hear of each other’s answers', async () => {
  // From here on both sides lose the replies to their own changes. These routes are never removed,
  // so they also hold in the later tests.
  for (const page of [mateo, greta]) await loseAnswers(page, /UpdateConnection|DeleteConnection|UpdateMeetingHub/);
  await openPersonPage(mateo, 'Greta Lindqvist');
  await press(mateo, 'Request Connection');
  await press(mateo, 'Yes');
  await notice(greta, 'Connection Requested').getByRole('button', { name: 'Accept' }).click();
  await notice(mateo, 'Connection Accepted').getByRole('button', { name: 'Close' }).click();

  await onTop(mateo).locator('.personTab', { hasText: 'Meeting' }).click();
  // Options are chosen by position, counted from zero: the third date, the twenty-first time and
  // the second duration.
  for (const [field, index] of Object.entries({ date: 2, time: 20, duration: 1 }))
    await mateo.locator(`select[name=${field}]`).selectOption({ index });
  await press(mateo, 'Request Meeting');
  // Greta goes offline between the platform's change and the lost reply, so whatever her app tries
  // next fails too.
  const goAway = async (route: Route) => {
    await route.fetch();
    await greta.context().setOffline(true);
    await route.abort();
  };
  // Playwright asks the route that was added last first, so this one takes the place of the
  // lasting route for a single request. Later tries fall back to that one.
  await greta.route(/UpdateMeetingHub/, goAway, { times: 1 });
  await notice(greta, 'Meeting Request').getByRole('button', { name: 'Accept Meeting' }).click();
  await expect.poll(() => between('Mateo', 'Greta')?.scheduledMeetingStatus).toBe('Accepted');
  // She stays away until the app has given up asking, so the return of the network comes after its
  // last try.
  await greta.waitForTimeout(AWAY_MS);
  await greta.context().setOffline(false);
  await notice(mateo, 'Meeting Accepted').getByRole('button', { name: 'Close' }).click();

  await press(mateo, 'Cancel Meeting');
  await press(mateo, 'Yes');
  await notice(greta, 'Meeting Cancelled').waitFor();
  expect([between('Mateo', 'Greta')?.scheduledMeetingStatus, await failures(mateo), await failures(greta)]).toEqual([
    'Cancelled',
    0,
    0,
  ]);
});

it('nobody takes back what the other one has accepted before they could hear of it', async () => {
  const { connections } = venue.platform.stateOf(connectionsFeature);
  await openPersonPage(ida, 'Greta Lindqvist');
  await press(ida, 'Request Connection');
  await press(ida, 'Yes');
  await ida.getByRole('button', { name: 'Withdraw Request' }).waitFor();
  const asked = between('Ida', 'Greta');
  // The acceptance is written straight into the platform's connections while Ida's page still
  // offers the withdrawal. Without a connection nothing is changed, and the last expectation fails
  // on undefined.
  if (asked) connections.change(asked, { connectionStatus: 'Accepted' });
  await press(ida, 'Withdraw Request');
  await press(ida, 'Yes');
  // The withdrawal comes too late: Ida is told of the acceptance instead, and the connection
  // stays.
  await notice(ida, 'Connection Accepted').waitFor();
  expect(between('Ida', 'Greta')?.connectionStatus).toBe('Accepted');
});

it('a meeting of the diary is accepted, and a mark for a no-show stands as it was wanted', async () => {
  const start = Date.now() + DAY_MS;
  // Greta comes first and Ida second, and it is Ida who is offered to accept.
  const parties = [idOf('Greta'), idOf('Ida')] as const;
  const diaries = venue.platform.stateOf(meetingsFeature);
  // Arranged before the app starts anew, so the diary has it when it is first opened. The returned
  // object is the platform's own, which is why its fields can be read and changed below.
  const meeting = diaries.arrange({ parties, start, end: start + MINUTE_MS, status: 'Requested' });
  await loseAnswers(ida, /AcceptMeeting|NoShow/);
  await startAnew(ida);
  await press(ida, 'My Meetings');
  await ida.locator('.dateDataView').getByRole('tab').last().click();
  const row = ida.locator('.meetingRow', { hasText: 'Greta Lindqvist' }).last();
  const accept = row.getByRole('button', { name: 'Accept Meeting' });
  // The platform confirms on the first try, but the reply is lost. The button has to go without a
  // message of failure.
  await accept.click();
  await press(ida, 'Yes');
  await accept.waitFor({ state: 'detached' });
  expect(meeting.status).toBe('Confirmed');

  await row.click();
  await press(ida, 'Mark as No Show');
  await press(ida, 'Yes');
  const undo = ida.getByRole('button', { name: 'Undo No Show' });
  await undo.waitFor();
  expect(meeting.exhibitorNoShow).toBe(true);
  // With the mark gone already, Undo has to mean "not marked" rather than "the other way round": a
  // plain switch would turn false back into true.
  meeting.exhibitorNoShow = false; // By an earlier try, as far as the platform knows.
  await undo.click();
  await press(ida, 'Yes');
  await undo.waitFor({ state: 'detached' });
  expect([meeting.exhibitorNoShow, await failures(ida)]).toEqual([false, 0]);
});

it('both have the other’s card, though the network goes between the two', async () => {
  const { platform } = venue;
  const { Id, ContactIdentifier } = accountOf(platform, 'Greta').details;
  await startAnew(mateo);
  await press(mateo, 'Card Box');
  await onTop(mateo).getByRole('tab', { name: 'Scan' }).click();
  const theirs = () => platform.storage.rows('sc', where`PartitionKey eq ${Id}`);
  const cards = /\/scdemo/;
  // Only requests whose body names Greta's partition are stopped, and they never reach the
  // platform. Mateo's own half of the exchange passes.
  await mateo.route(cards, (route) =>
    route.request().postData()?.includes(`"PartitionKey":"${Id}"`) ? route.abort() : route.continue(),
  );
  await onTop(mateo).getByRole('button', { name: 'Scan & Connect' }).click();
  await mateo.locator('.messageBox__field').fill(`${ContactIdentifier},${Id}`);
  await mateo.keyboard.press('Enter');
  await notice(mateo, 'Done').waitFor();
  // The exchange is reported as done although Greta's half is still missing, so the app itself has
  // to remember what it owes her.
  expect(await theirs()).toEqual([]);
  // The way has to be free before the app starts anew, because it is the new start that delivers
  // the missing row.
  await mateo.unroute(cards);
  await startAnew(mateo);
  await expect.poll(theirs).toHaveLength(1);
  const rewards = () => platform.storage.rows('gr', where`RewardType eq ${'ContactScanExchangeContactInformation'}`);
  // The filter names the kind of reward and no person, so the two rows are counted over all
  // attendees.
  await expect.poll(rewards).toHaveLength(2);
});

it('a question is asked once, and its field is empty', async () => {
  await startAnew(greta);
  await openSession(greta, sessionOnStage(venue.platform));
  await press(greta, 'Live Question');
  await loseAnswers(greta, /\/lqdemo/);
  await greta.locator('.postContent').fill('Who waters them?');
  await greta.locator('.postQuestion').click();
  // The field has to be emptied although the reply was lost, or the attendee would send the same
  // question again.
  await expect.poll(() => greta.locator('.postContent').inputValue()).toBe('');
  await greta.getByRole('tab', { name: 'My Questions' }).click();
  await greta.locator('.question', { hasText: 'Who waters them?' }).waitFor();
  // Every try reaches the platform, so repeated ones have to end up in the same row: one question,
  // however often it was sent.
  const asked = (await venue.platform.storage.rows('lq')).filter(({ Question }) => Question === 'Who waters them?');
  expect([asked.length, await failures(greta)]).toEqual([1, 0]);
});
