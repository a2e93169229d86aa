/*
 * Checks the format and size in which drawn pictures are sent.
 */
import sharp from 'sharp';
import { expect, it } from 'vitest';
import { drawPicture } from '../event/pictures/drawPicture';
import { fileOf } from './pictures';

// A side of 45 comes out as 90 dots, because small bitmaps are doubled. A drawing without a width
// of its own stays SVG.
it.each([
  ['people/maren-holt', 45, { format: 'webp', width: 90, height: 90 }],
  ['page-banner', undefined, { format: 'webp', width: 1280, height: 152 }],
  ['background', undefined, { format: 'webp', width: 1600 }],
  ['bars/1234', undefined, { format: 'svg' }],
])('sends %s, asked for in the size %s', async (path, side, expected) => {
  const file = await fileOf(drawPicture(path, '') ?? '', side, side);
  expect(await sharp(await file.arrayBuffer()).metadata()).toMatchObject(expected);
});

it.each(['page-banner', 'floor-plan', 'adverts/nordlys-rail'])('has all the letters of %s', (path) => {
  expect(drawPicture(path, '')).not.toContain('NaN');
});
