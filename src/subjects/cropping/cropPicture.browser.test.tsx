/*
 * Runs `cropPicture` in a real browser, from a blob to the answer, with `LayersView` rendered once
 * for both tests so that the crop page has somewhere to appear.
 */
import '../../../resources/styles.css';
import { render } from 'preact';
import { afterAll, expect, it, vi } from 'vitest';
import { page } from 'vitest/browser';
import { LayersView } from '../../ui/layers/LayersView';
import { cropPicture } from './cropPicture';

render(<LayersView />, document.body);
afterAll(() => render(null, document.body));

function widePicture() {
  const canvas = new OffscreenCanvas(800, 500);
  canvas.getContext('2d');
  return canvas.convertToBlob();
}

it('answers the chosen square', async () => {
  const cropping = cropPicture(await widePicture());
  await page.elementLocator(await waitForSave()).click();
  const { width, height } = await createImageBitmap((await cropping) ?? new Blob());
  // The largest square in 800 by 500 has sides of 500. A null answer becomes an empty blob, which
  // can't be decoded, so the test fails.
  expect([width, height]).toEqual([500, 500]);
});

it('answers null when the attendee goes back', async () => {
  const cropping = cropPicture(await widePicture());
  await page.getByRole('button', { name: 'Back' }).click();
  expect(await cropping).toBeNull();
});

/**
 * The page opens only after the picture has been read, so the button isn't there at once.
 */
const waitForSave = () => vi.waitUntil(() => document.querySelector('#saveMyPhotoButton'), 10_000);
