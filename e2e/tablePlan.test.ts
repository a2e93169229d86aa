/*
 * Walks Ida from her table to another on the drawn plan, using real touches, and then reopens the
 * plan to see the mark moved. Taps go to the page on top, because the pages beneath stay in the
 * document. The zoom comes from `pinch`, which sends raw touch events through a DevTools session.
 */
import type { Page } from 'playwright';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { accountOf, linkFor, onTop, openVenue, press, type Venue } from './attendees';

let venue: Venue;
beforeAll(async () => {
  venue = await openVenue({ withoutCameras: true });
});
afterAll(() => venue.close());

const tap = (page: Page, text: string | RegExp) => onTop(page).getByRole('button', { name: text }).tap();

/** Spreads two fingers around a place. */
async function pinch(page: Page, { x, y }: { x: number; y: number }) {
  const phone = await page.context().newCDPSession(page);
  // Each finger keeps its index as id, so the moves continue the same two touches. Ending passes
  // no offsets and so lifts both.
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...ways: number[]) =>
    phone.send('Input.dispatchTouchEvent', { type, touchPoints: ways.map((way, id) => ({ x: x + way, y, id })) });
  await touch('touchStart', -20, 20);
  for (const way of [30, 40, 50]) await touch('touchMove', -way, way);
  await touch('touchEnd');
}

it('leads to a table by pinch and tap, and shows the attendee there the next time', async () => {
  const page = await venue.arrive(linkFor(venue.platform, accountOf(venue.platform, 'Ida')));
  const table = (name: string) => onTop(page).getByLabel(new RegExp(`^${name} \\(`));
  const widthOf = async (name: string) => (await table(name).boundingBox())?.width ?? 0;
  await press(page, 'Who Sits Where');
  await tap(page, /^Canopy Dinner/);
  await tap(page, /^Linden/);
  await tap(page, 'View Table Plan');
  await expect.poll(() => table('Linden').getAttribute('aria-current')).toBe('true');

  // A page that has just opened takes no touch: it might be the second of a double tap.
  await page.locator('.viewport:not(.disable-click2)').first().waitFor();
  const before = await table('Magnolia').boundingBox();
  await pinch(page, { x: 195, y: before?.y ?? 0 });
  // The fingers start 40 pixels apart (-20 to 20) and end 100 apart (-50 to 50), and 100 / 40 =
  // 2.5.
  await expect.poll(() => widthOf('Magnolia')).toBeCloseTo(2.5 * (before?.width ?? 0), 0);
  await table('Magnolia').tap();
  await tap(page, 'Join Magnolia');
  await press(page, 'Yes');

  await tap(page, /^Magnolia/);
  await tap(page, 'View Table Plan');
  // Exactly one of the two is current: Magnolia now, where Linden was before.
  await expect.poll(() => table('Magnolia').getAttribute('aria-current')).toBe('true');
  expect(await table('Magnolia').getAttribute('aria-label')).toBe('Magnolia (1 seat left)');
  expect(await table('Linden').getAttribute('aria-current')).toBe('false');
});
