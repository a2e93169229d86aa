/*
 * Checks the arithmetic of crops by their edges, listed as left, right, top, bottom.
 */
import { expect, it } from 'vitest';
import { edgesOf, firstCrop, fitted, PASSPORT, SQUARE } from './crop';

it.each([
  ['an upright picture', 900, 1200, SQUARE, [0, 900, 0, 900]],
  ['a wide picture', 1600, 900, SQUARE, [0, 900, 0, 900]],
  ['a wide picture for a passport', 1600, 900, PASSPORT, [0, 700, 0, 900]],
  ['a picture smaller than the smallest crop', 120, 80, SQUARE, [0, 80, 0, 80]],
])('the first crop lies inside %s', (_, width, height, shape, edges) => {
  expect(Object.values(edgesOf(firstCrop({ width, height }, shape)))).toEqual(edges);
});

// At the edges: 1000 - 400 leaves 600 as the largest x, and y rises from -40 to 0. Too small: the
// width becomes 300, the height 300 / (7 / 9) = 385.7, cut to 385.
it.each([
  ['is cut to whole pixels', { x: 10.7, y: 0, width: 300.2 }, SQUARE, [10, 310, 0, 300]],
  ['stops at the edges', { x: 900, y: -40, width: 400 }, SQUARE, [600, 1000, 0, 400]],
  ['is never too small', { x: 0, y: 0, width: 20 }, PASSPORT, [0, 300, 0, 385]],
])('a crop %s', (_, wanted, shape, edges) => {
  expect(Object.values(edgesOf(fitted(wanted, { width: 1000, height: 800 }, shape)))).toEqual(edges);
});
