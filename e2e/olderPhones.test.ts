/*
 * Runs the app in a browser that has been cut down to what older phones offer. The first test goes
 * from sign-in to a star and a wall post with a photo; the second expects only a notice about the
 * browser's age. Both share one venue, and both change the page before the app is loaded into it.
 */
import sharp from 'sharp';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { back, onTop, openVenue, press, signIn, type Venue } from './attendees';

const RIDE = 'Ride: The Green Wave';

/** High enough for a whole day: the programme begins at what is on now. */
const PHONE = { viewport: { width: 390, height: 4000 }, isMobile: true, hasTouch: true };

let venue: Venue;
beforeAll(async () => {
  venue = await openVenue();
  await venue.platform.storage.start(); // on a busy machine this alone would take most of the journey's time
}, 120_000);
afterAll(() => venue.close());

/** Runs in the page before the app: takes away what the oldest promised browsers don't have. */
function forgetNewFunctions() {
  // This function is sent to the page as source text, so it can use nothing from the file around
  // it.
  const missing: [object, string[]][] = [
    [Array.prototype, ['toReversed', 'toSorted', 'toSpliced', 'with']],
    [Promise, ['withResolvers']],
    [AbortSignal, ['any', 'timeout']],
    [HTMLElement.prototype, ['showPopover']],
    [Screen.prototype, ['orientation']],
    [globalThis, ['OffscreenCanvas', 'navigation', 'requestIdleCallback']],
  ];
  for (const [owner, names] of missing) for (const name of names) Reflect.deleteProperty(owner, name);
  globalThis.createImageBitmap = () => Promise.reject(new TypeError('"from-image" is no orientation'));
}

it('takes an attendee with an older phone from the sign-in to a star, and to a photo on the wall', async () => {
  // Starting on a blank page leaves time to register the script, which then runs ahead of the
  // app's own code on each load.
  const page = await venue.arrive('about:blank', PHONE);
  await page.addInitScript(forgetNewFunctions);
  await page.goto(venue.platform.link);
  await press(page, 'Log in');
  await signIn(page);
  await press(page, 'Programme');
  await page.getByText(RIDE).click();
  await press(page, 'Add to starred items');
  await page.getByRole('button', { name: 'Remove from starred items' }).waitFor();
  await back(page);
  await press(page, 'Home');

  await press(page, 'The Wall');
  await page.locator('.newPostBar').click();
  await onTop(page).locator('textarea').fill('From my old phone');
  const photo = sharp({ create: { width: 400, height: 300, channels: 3, background: 'green' } });
  // Orientation 6 only marks the picture as lying on its side; the pixels stay 400 by 300. Shown
  // upright it measures 300 by 400, which the last expectation checks.
  const buffer = await photo.withMetadata({ orientation: 6 }).jpeg().toBuffer();
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), press(page, 'Add photo')]);
  await chooser.setFiles({ name: 'photo.jpg', mimeType: 'image/jpeg', buffer });
  await page.getByRole('button', { name: 'Remove photo' }).waitFor();
  await press(page, 'Post');
  const shown = page.locator('.list .wallPost', { hasText: 'From my old phone' }).locator('.wallMedium img');
  // Both numbers are 0 until the picture has loaded, hence the polling.
  const size = () =>
    shown.evaluate(({ naturalWidth, naturalHeight }: HTMLImageElement) => [naturalWidth, naturalHeight]);
  await expect.poll(size).toEqual([300, 400]);
});

it('tells who comes with a browser that is too old', async () => {
  const page = await venue.arrive('about:blank');
  await page.addInitScript(() => Reflect.deleteProperty(HTMLElement.prototype, 'inert'));
  await page.goto(venue.platform.link);
  await page.getByRole('alert').getByText('This browser is too old for the app').waitFor();
});
