/*
 * Takes three phones through a speed meeting, round tables and a live session over which the
 * host's feed floats. The pages are opened once and carried along: the first test leaves them in
 * the speed meeting, the second moves Ida and Greta on and closes them, the third continues with
 * Mateo. The tests therefore depend on their order. The platform's state is used to begin, rotate
 * and end conversations, and also to see who sits together.
 */
import type { Page } from 'playwright';
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { agendaItemIdOf } from '../platform/event/ids';
import { ROUND_TABLES, SPEED_MEETING } from '../platform/event/programme/functions';
import { LATE_SESSION } from '../platform/event/programme/studio';
import { broadcastsFeature } from '../platform/features/broadcasts/broadcastsFeature';
import { functionsFeature } from '../platform/features/functions/functionsFeature';
import { hostFeedFeature } from '../platform/features/hostFeed/hostFeedFeature';
import { nameIn } from '../platform/features/rooms/roomTokens';
import { back, openVenue, press, type Venue } from './attendees';
import { findSession, isMuted, openItemAs } from './watching';

// Three phones, on what may be a busy machine.
vi.setConfig({ testTimeout: 120_000, hookTimeout: 120_000 });

let venue: Venue;
let ida: Page;
let mateo: Page;
let greta: Page;
beforeAll(async () => {
  venue = await openVenue({ withoutCameras: true });
  [ida, mateo, greta] = await Promise.all([
    openItemAs(venue, 'Ida', SPEED_MEETING),
    openItemAs(venue, 'Mateo', SPEED_MEETING),
    openItemAs(venue, 'Greta', SPEED_MEETING),
  ]);
});
afterAll(() => venue.close());

/**
 * Skipped on the page's fake clock, so the test does not wait it out.
 */
const FEED_DELAY_MS = 16_000;
const [FEED, STAGE] = ['#liveFeed video', '#liveStreamVideoIFrame video'];

const join = (page: Page) => press(page, 'Join Conversation');
const billed = () => venue.platform.activity.map(({ context }) => context);

async function goTo(page: Page, name: string) {
  // Expects the page to be inside an item, as openItemAs and this function leave it, and steps out
  // before looking for the next.
  await back(page);
  await (await findSession(page, name)).click();
}

function groupsIn(name: string) {
  const groups = venue.platform.stateOf(functionsFeature).groupsOf(agendaItemIdOf(name));
  // First names sorted within their group, then the groups themselves, so that no arrival order
  // matters: Ida Bruun and Greta Lindqvist together give [['Greta', 'Ida']], apart [['Greta'],
  // ['Ida']].
  return groups.map(({ members }) => members.map(({ identity }) => nameIn(identity).split(' ')[0]).sort()).sort();
}

it('conversations change by the clock, while one comes late and one leaves early', async () => {
  const functions = venue.platform.stateOf(functionsFeature);
  const id = agendaItemIdOf(SPEED_MEETING);
  // Two minutes may pass by themselves on a busy machine.
  venue.platform.publish(() => Object.assign(functions.find(id), { ConversationDuration: 10 }));
  await functions.beginIn(id, 600_000);
  // The pattern takes a single digit, so it matches once the ten minutes set above have fallen
  // below 10m.
  await ida.getByText(/^Function Starts in \dm$/).waitFor();
  await functions.beginIn(id, 0);
  await Promise.all([ida, mateo].map(join));
  await expect.poll(() => groupsIn(SPEED_MEETING)).toEqual([['Ida', 'Mateo']]);
  await join(greta);
  await ida.locator('.participant', { hasText: 'Greta Lindqvist' }).waitFor();
  await press(mateo, 'End');
  await expect.poll(() => groupsIn(SPEED_MEETING)).toEqual([['Greta', 'Ida']]);

  // Ten seconds leave time to see the countdown. The second call then shortens the rest to two.
  functions.rotateIn(id, 10_000);
  await ida.locator('.countdownCover').waitFor();
  functions.rotateIn(id, 2000);
  await ida.locator('.twilioContainer').waitFor({ state: 'detached' });
  // A rotation dissolves the groups. Nobody is carried into the next conversation without joining
  // again.
  await expect.poll(() => groupsIn(SPEED_MEETING)).toEqual([]);
  await Promise.all([ida, greta].map(join));
  await expect.poll(() => groupsIn(SPEED_MEETING)).toEqual([['Greta', 'Ida']]);

  functions.endIn(id, 0);
  await expect.poll(() => ida.locator('.twilioContainer, #joinConversationContainer').count()).toBe(0);
  await expect.poll(billed).toContain('Function');
});

it('a single group sits at its tables, and whoever comes back finds theirs', async () => {
  await Promise.all([ida, greta].map((page) => goTo(page, ROUND_TABLES)));
  await Promise.all([ida, greta].map(join));
  await expect.poll(() => groupsIn(ROUND_TABLES)).toEqual([['Greta'], ['Ida']]);
  await press(ida, 'End');
  await expect.poll(() => groupsIn(ROUND_TABLES)).toEqual([['Greta']]);
  await join(ida);
  // Ida sits alone again and not with Greta, so coming back led to her own table.
  await expect.poll(() => groupsIn(ROUND_TABLES)).toEqual([['Greta'], ['Ida']]);
  await Promise.all([ida, greta].map((page) => page.context().close()));
});

/**
 * The highest position, in pixels, that the feed's upper edge may take, which keeps Back free.
 */
const BELOW_HEADER = 52;

it('the host’s feed goes where a finger takes it, never off the screen or over Back, and never speaks over a session', async () => {
  const { platform } = venue;
  const { set: setFeed } = platform.stateOf(hostFeedFeature);
  await platform.stateOf(broadcastsFeature).studio.broadcast(agendaItemIdOf(LATE_SESSION), true);
  await goTo(mateo, LATE_SESSION);
  // Has to come before the feed is switched on, so that the feed's delay runs on the clock moved
  // below.
  await mateo.clock.install();
  await setFeed({ liveFeedOn: true, liveFeedOption: 'allAttendees' });
  const feed = mateo.locator('#liveFeed');
  // The video is in the page before the delay is over. The later waitFor on the feed asks for it
  // to be visible.
  await feed.locator('video').waitFor({ state: 'attached' });
  await mateo.clock.fastForward(FEED_DELAY_MS);
  await feed.waitFor();
  // The DevTools protocol sends real touch events at chosen points, so the drag is a finger's and
  // not a mouse's. Playwright offers it for Chromium.
  const touch = await mateo.context().newCDPSession(mateo);

  async function edges() {
    // A feed that is not visible has no box. Zeros match none of the expected corners, so the poll
    // tries again instead of throwing.
    const { x, y, width, height } = (await feed.boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 };
    return { left: Math.round(x), top: Math.round(y), right: Math.round(x + width), bottom: Math.round(y + height) };
  }

  async function dragTo(x: number, y: number) {
    const { left, top } = await edges();
    // Takes hold inside the feed: with its corner at 100, 200 the finger lands on 160, 245.
    const from = { x: left + 60, y: top + 45 };
    await touch.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [from] });
    for (const point of [
      { x: (from.x + x) / 2, y: (from.y + y) / 2 },
      { x, y },
    ]) {
      await touch.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: [point] });
    }
    await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  }

  // The targets lie one pixel inside the 390 by 844 screen. Following the finger to 1, 1 would put
  // the feed's corner at -59, -44, as it is held 60 and 45 further in. It has to stop at 0 and 52.
  for (const [x, y, corner] of [
    [389, 1, { right: 390, top: BELOW_HEADER }],
    [1, 1, { left: 0, top: BELOW_HEADER }],
    [1, 843, { left: 0, bottom: 844 }],
    [389, 843, { right: 390, bottom: 844 }],
  ] as const) {
    await dragTo(x, y);
    await expect.poll(edges).toMatchObject(corner);
  }
  await mateo.setViewportSize({ width: 844, height: 390 });
  // The feed was at the bottom right and must be there after turning too, though the screen is now
  // just 390 high.
  await expect.poll(edges).toMatchObject({ right: 844, bottom: 390 });
  await mateo.setViewportSize({ width: 390, height: 844 });
  await press(mateo, 'Minimize');
  await dragTo(389, 1);
  await expect.poll(billed).toContain('Host Live Feed(attendee view)');

  await press(mateo, 'Join Live Session');
  // The session speaks and the feed falls silent. Unmuting the feed by hand below turns this
  // round, so the two are not heard together.
  await expect.poll(() => isMuted(mateo, FEED, STAGE)).toEqual([true, false]);
  // As the browser's own control does.
  await mateo.locator(FEED).evaluate((video: HTMLVideoElement) => void Object.assign(video, { muted: false }));
  await expect.poll(() => isMuted(mateo, FEED, STAGE)).toEqual([false, true]);
  // With this option the feed leaves while Mateo is in the live session, which gets its sound
  // back. It returns below once he has stepped out.
  await setFeed({ liveFeedOption: 'availableAttendees' });
  await feed.waitFor({ state: 'detached' });
  await expect.poll(() => isMuted(mateo, STAGE)).toEqual([false]);
  await mateo.goBack();
  await mateo.locator('.skipButton').click();
  await feed.waitFor({ state: 'attached' });
  await setFeed({ liveFeedOn: false });
  await feed.waitFor({ state: 'detached' });
});
