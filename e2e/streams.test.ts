/*
 * Plays live sessions in a real browser and checks the sound by polling `playing` until its list
 * equals one 'loud' or one 'quiet' entry. The two tests share one venue, while each takes its own
 * page and closes that page's context at the end. `watch` is the common way in: it expects the
 * programme on screen and ends with one audible player, from where the tests mute, resize or
 * leave.
 */
import type { Page } from 'playwright';
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { accountOf, back, linkFor, openVenue, press, type Venue } from './attendees';
import { findSession, playing } from './watching';

// Videos are decoded without a graphics card here, which takes long beside other journeys.
vi.setConfig({ testTimeout: 120_000 });

let venue: Venue;
beforeAll(async () => {
  venue = await openVenue();
  venue.platform.publish(({ configuration }) => {
    configuration.MobileAppPreferences.EnableAutoSessionSurvey = false;
  });
});
afterAll(() => venue.close());

const DESKTOP = { viewport: { width: 1366, height: 768 }, reducedMotion: 'reduce' } as const;
const idasLink = () => linkFor(venue.platform, accountOf(venue.platform, 'Ida'));

/**
 * The comparison is with a whole list, so a player left over from an earlier session fails it just
 * as silence does.
 */
async function watch(page: Page, session: string) {
  await (await findSession(page, `Studio: ${session}`)).click();
  await press(page, 'Join Live Session');
  await expect.poll(() => playing(page), { message: session }).toEqual(['loud']);
}

it('plays what each provider sends, mutes it and takes it away again', async () => {
  const page = await venue.arrive(idasLink(), DESKTOP);
  await press(page, 'Programme');
  for (const session of ['Live from a Cargo Bike', 'The Monsoon Film', 'Shade Report from Recife']) {
    await watch(page, session);
    await press(page, 'Mute');
    await expect.poll(() => playing(page), { message: session }).toEqual(['quiet']);
    await back(page);
    // Polled because the card may still be leaving. Both kinds of player count, and the next round
    // starts from the programme without either.
    await expect.poll(() => page.locator('video, iframe').count()).toBe(0);
  }
  await watch(page, 'Pruning for Beginners');
  const [player, tools] = [page.locator('.playerArea'), page.locator('#sessionToolsContainer')];
  const boxes = async () => [await player.boundingBox(), await tools.boundingBox()];
  const [beside, besideIt] = await boxes();
  // Side by side: the tools start where the player's width ends, to within half a pixel.
  expect(besideIt?.x).toBeCloseTo(beside?.width ?? 0, 0);

  // Laid out anew, nothing is loaded anew.
  const frame = page.frames().at(-1);
  // A global lives as long as its document. Reading it back after two resizes shows that the frame
  // was neither reloaded nor replaced.
  await frame?.evaluate('wasThere = true');
  await page.setViewportSize({ width: 900, height: DESKTOP.viewport.height });
  // Half of 768 is 384, which the player gets below only when stacked above the tools.
  await expect.poll(async () => (await boxes())[0]?.height).toBeLessThan(DESKTOP.viewport.height / 2);
  const [above, belowIt] = await boxes();
  expect(belowIt?.y).toBeGreaterThan((above?.y ?? 0) + (above?.height ?? 0));
  // A phone on its side, above its keyboard.
  await page.setViewportSize({ width: 844, height: 200 });
  await expect.poll(async () => (await boxes())[1]?.x).toBe((await boxes())[0]?.width);
  expect(await frame?.evaluate('wasThere')).toBe(true);
  await page.context().close();
});

it('brings its own HLS player where the browser has none, and keeps playing beside what a push opens', async () => {
  const page = await venue.arrive('about:blank');
  // Init scripts run in documents created afterwards, hence the arrival at about:blank and the
  // real address only in the next step.
  await page.addInitScript('HTMLMediaElement.prototype.canPlayType = () => ""');
  await page.goto(`${idasLink()}&phone=iOS`);
  await press(page, 'Programme');
  await watch(page, 'Live from a Cargo Bike');
  // A blob address comes from a script feeding the video; native playback would keep the stream's
  // own address here.
  expect(await page.locator('video').getAttribute('src')).toMatch(/^blob:/);

  const { phones } = venue.platform;
  const id = phones.connected[0]?.id ?? '';
  phones.tell(id, { type: 'pause' });
  phones.tell(id, { type: 'push', notification: { title: '', message: 'Read this', componentId: 'News', itemId: '' } });
  await page.getByRole('button', { name: 'Read this' }).click();
  await page.locator('.card--shown').getByRole('heading', { name: 'News', level: 1 }).waitFor();
  // The News card now lies on top, yet sound and the Mute button still belong to the session
  // beneath.
  await expect.poll(() => playing(page)).toEqual(['loud']);
  await press(page, 'Mute');
  await expect.poll(() => playing(page)).toEqual(['quiet']);
  await press(page, 'Studio: Live from a Cargo Bike');
  await page.locator('.card--shown').getByRole('heading', { name: 'Session', level: 1 }).waitFor();
  await page.context().close();
});
