/*
 * Measures how fast a session's page opens on a slow phone, and what twenty visits to it leave
 * behind. For the second part the page keeps count of its own timers, while the browser's
 * debugging protocol counts listeners and video elements. One visit comes before the first count,
 * so that things set up once and kept aren't mistaken for leftovers. Timers and listeners are
 * reported as the growth between two counts, videos and group members as totals at the end.
 */
import type { Page } from 'playwright';
import { accountOf, back, linkFor, onTop, press, type Venue } from '../../../e2e/attendees';
import { findSession } from '../../../e2e/watching';
import { agendaItemIdOf } from '../../../platform/event/ids';
import { LATE_SESSION } from '../../../platform/event/programme/studio';
import { broadcastsFeature } from '../../../platform/features/broadcasts/broadcastsFeature';
import { groupOf } from '../../../platform/features/broadcasts/Studio';
import { AT_MOST, type Bench, type Figure } from '../hall';
import { onPhone } from '../SlowPhone';

const HEADER = '#sessionInfoContainer .agendaHeading';
const VISITS = 20;

/** A session's page, and what many visits to it leave behind. */
export const benchSession: Bench = async (hall) => [...(await opening(hall)), ...(await leftBehind(hall))];

const opening = onPhone(async (phone) => {
  await press(phone.page, 'Programme');
  const row = await findSession(phone.page, LATE_SESSION);
  const first = await phone.tap(row, HEADER);
  // Only leads back to the row for the later tap. Its figures are dropped.
  await phone.tap(onTop(phone.page).locator('.backButton'), '.page--leaving');
  const later = await phone.tap(row, HEADER);
  return [
    { what: 'Session, first tap to header', value: first.untilShown, atMost: AT_MOST.firstTap },
    { what: 'Session, later tap to header', value: later.untilShown, atMost: AT_MOST.tap },
  ];
});

/** Keeps the timers that are still to fire in `window.timers`. */
const COUNT_TIMERS = `{
  const timers = (window.timers = new Set());
  const { setTimeout, setInterval, clearTimeout } = window;
  window.setTimeout = (run, delay, ...values) => {
    const id = setTimeout(() => (timers.delete(id), run(...values)), delay);
    return timers.add(id), id;
  };
  window.setInterval = (...values) => {
    const id = setInterval(...values);
    return timers.add(id), id;
  };
  window.clearTimeout = window.clearInterval = (id) => (timers.delete(id), clearTimeout(id));
}`;

async function leftBehind({ platform, arrive }: Venue): Promise<Figure[]> {
  const id = agendaItemIdOf(LATE_SESSION);
  // Put on air before the first visit, since each visit presses 'Join Live Session' and waits for
  // a video.
  await platform.stateOf(broadcastsFeature).studio.broadcast(id, true);
  const page = await arrive('about:blank');
  // An init script runs only in documents loaded after it is added. The page is still blank here,
  // so the timers are counted from the start of the app.
  await page.addInitScript(COUNT_TIMERS);
  await page.goto(linkFor(platform, accountOf(platform, 'Ida')));
  await press(page, 'Programme');
  await visit(page, { isAskedHowItWas: true });
  const before = await held(page);
  for (let visits = 0; visits < VISITS; visits++) await visit(page);
  const after = await held(page);
  // Read while the page is still open, so memberships it holds are included.
  const groups = platform.hub.members(groupOf(id)).length;
  await page.context().close();

  // With 14 timers before and 14 after, the visits left none. One listener left by each visit
  // would show as 20.
  const more = { timers: after.timers - before.timers, listeners: after.listeners - before.listeners };
  return Object.entries({ ...more, videos: after.videos, groups }).map(([name, value]) => ({
    what: `Session, ${name} left by ${VISITS} visits`,
    value,
    unit: '',
  }));
}

async function visit(page: Page, { isAskedHowItWas = false } = {}) {
  await (await findSession(page, LATE_SESSION)).click();
  await press(page, 'Join Live Session');
  await press(page, 'CC');
  await page.locator('video').waitFor();
  await back(page);
  if (isAskedHowItWas) await page.locator('.skipButton').click();
  // The next visit, or the count, must not begin while this page is still in the document.
  await page.locator('.sessionPage').waitFor({ state: 'detached' });
}

/** What the page still holds once its requests have timed out and its garbage is gone, on the screen or not. */
async function held(page: Page) {
  await page.waitForTimeout(12_000);
  const device = await page.context().newCDPSession(page);
  await device.send('HeapProfiler.collectGarbage');
  const { jsEventListeners: listeners } = await device.send('Memory.getDOMCounters');
  // Gives a handle on the prototype. queryObjects then finds the objects on the heap that inherit
  // from it, including videos no longer in the document.
  const { result } = await device.send('Runtime.evaluate', { expression: 'HTMLVideoElement.prototype' });
  const { objects } = await device.send('Runtime.queryObjects', { prototypeObjectId: result.objectId ?? '' });
  // The description reads like 'Array(3)', and without its other characters the 3 remains. Without
  // a description the result is NaN.
  const videos = Number(objects.description?.replace(/\D/g, ''));
  // The name timers is the set that COUNT_TIMERS puts on window, so this works only in a page that
  // was loaded with that script.
  return { listeners, videos, timers: await page.evaluate<number>('timers.size') };
}
