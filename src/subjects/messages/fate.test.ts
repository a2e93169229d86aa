/*
 * Checks how the counts before and after a try decide its fate, null being an unknown count.
 */
import { expect, it } from 'vitest';
import { fateOf } from './fate';

it.each([
  [0, 0, 'missing'],
  [1, 1, 'missing'],
  [1, 2, 'arrived'],
  [null, 0, 'missing'],
  [null, 1, 'unknown'],
  [0, null, 'unknown'],
] as const)('a text that stood there %s times and stands there %s times now: %s', (before, now, fate) => {
  expect(fateOf({ before }, now)).toBe(fate);
});
