/*
 * Checks how names become floats, once with fixed draws for exact numbers and once with real ones
 * for the limits.
 */
import { expect, test } from 'vitest';
import { floatsOf } from './floats';

const times = (count: number, name: unknown) => Array.from({ length: count }, () => name);
/**
 * Drawing the maximum makes the first piece take the whole total, so each kind gives a single
 * float.
 */
const highest = (_min: number, max: number) => max;

test('larger counts float larger and slower, spread over the batch', () => {
  // The last three match no reaction and must vanish.
  const names = [...times(10, 'like'), ...times(3, 'heart'), ...times(2, 'sad'), 'constructor', null, 7];
  // For heart, 3 of at most 10 gives ceil(1.5) - 1 = 1, hence scale 1.1 and 4200 ms; as the second
  // of three it waits 2000 ms.
  const floats = floatsOf(names, highest).map(({ reaction, ...float }) => [reaction.name, ...Object.values(float)]);
  expect(floats).toEqual([
    ['like', 10, 1.4, 6000, 0],
    ['heart', 3, 1.1, 4200, 2000],
    ['sad', 2, 1, 3600, 4000],
  ]);
  expect(floatsOf([])).toEqual([]);
});

test('a crowd makes a few floats, and never more reactions than it sent', () => {
  // The draws are random, so one round would prove little.
  for (let round = 0; round < 50; round++) {
    const counts = floatsOf(times(500, 'laugh')).map(({ count }) => count);
    expect(counts.length).toBeLessThanOrEqual(4);
    expect(Math.min(...counts)).toBeGreaterThan(0);
    expect(counts.reduce((sum, count) => sum + count)).toBeLessThanOrEqual(500);
  }
});
