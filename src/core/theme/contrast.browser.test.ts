/*
 * Checks in a browser, which has to resolve colour names and blend transparent colours, that
 * readableOn replaces a text colour only where its contrast is below 4.5.
 */
import { expect, it } from 'vitest';
import { contrast, readableOn } from './contrast';

function rgbOf(colour: string) {
  document.body.style.color = colour;
  const [r = 0, g = 0, b = 0] = getComputedStyle(document.body).color.match(/\d+/g)?.map(Number) ?? [];
  return { r, g, b };
}

// White on white is darkened in steps of a twentieth: step 10 gives 128 with a contrast of about
// 3.9, step 11 gives 115 with about 4.7 and is taken.
it.each([
  ['#fff', '#FFFFFF'],
  ['white', 'yellow'],
  ['#17443A', 'rgb(0, 0, 0)'],
  ['#777777', '#888'],
  ['#fff', 'rgba(0, 0, 0, 0.1)'],
  ['navy', undefined],
  ['navy', 'no colour'],
])('on %s, %s gives way to a colour that can be read', (ground, text) => {
  // An answer of undefined turns into the ground's own notation, which then fails the match for
  // rgb().
  const chosen = readableOn(ground, text) ?? ground;
  expect(chosen).toMatch(/^rgb\(/);
  expect(contrast(rgbOf(chosen), rgbOf(ground))).toBeGreaterThanOrEqual(4.5);
});

it.each([
  ['#17443A', '#FFF8EA'],
  [undefined, 'teal'],
  ['ivory', undefined],
])('on %s, %s stays', (ground, text) => {
  expect(readableOn(ground, text)).toBe(text);
});
