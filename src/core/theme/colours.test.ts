/*
 * Checks which notations hexToRgb reads, and when rbgToRgba overrides the transparency it is
 * given.
 */
import { expect, it } from 'vitest';
import type { MobileAppConfiguration } from '../records';
import { hexToRgb, rbgToRgba } from './colours';

// Short forms double each digit: the 3 in #03F becomes 33, which is 51. Five or eight digits,
// names and a missing value give null.
it.each([
  ['#0033FF', { r: 0, g: 51, b: 255 }],
  ['#03F', { r: 0, g: 51, b: 255 }],
  ['03f', { r: 0, g: 51, b: 255 }],
  ['#12345', null],
  ['#0033FF00', null],
  ['teal', null],
  [undefined, null],
])('reads the colour %s', (hex, rgb) => {
  expect(hexToRgb(hex)).toEqual(rgb);
});

// Without a configuration the given 0.6 stays, as it does in any style but "Flat".
it('takes transparency away in a flat event only', () => {
  const event = (OverallStyle: string) => ({ MobileAppPreferences: { OverallStyle } }) as MobileAppConfiguration;
  const colour = { r: 1, g: 2, b: 3 };
  expect(rbgToRgba(colour, 0.6)).toBe('rgba(1,2,3,0.6)');
  expect(rbgToRgba(colour, 0.6, event('Gradient'))).toBe('rgba(1,2,3,0.6)');
  expect(rbgToRgba(colour, 0.6, event('Flat'))).toBe('rgba(1,2,3,1)');
});
