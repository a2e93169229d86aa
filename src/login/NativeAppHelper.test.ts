/*
 * Pins down how versions are ordered: parts compare as numbers, missing parts count as zero,
 * non-text gives false.
 */
import { expect, it } from 'vitest';
import { versionCompare } from './NativeAppHelper';

it.each([
  ['1.2', '1.10', -1],
  ['2.0', '10', -1],
  ['2.9.9', '3.0', -1],
  ['1.0', '1', 0],
  ['1.02', '1.2', 0],
  ['1.0.1', '1', 1],
  [1, '1', false],
])('version %s against %s: %s', (left, right, result) => {
  expect(versionCompare(left, right)).toBe(result);
});
