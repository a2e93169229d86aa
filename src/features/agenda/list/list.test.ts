/*
 * Checks the two questions asked of a time span: whether a moment lies within it, both ends
 * included, and at which of several running items the reading begins.
 */
import { describe, expect, it } from 'vitest';
import { findOnNow, isOnNow } from './onNow';

describe('what is on now', () => {
  // Both ends may be left out. Such an item, like 'c' below, is never on now, because isOnNow asks
  // for a start and an end.
  const item = (Id: string, start?: number, end?: number) => ({
    Id,
    EventTimeZoneStartDate: start,
    EventTimeZoneEndDate: end,
  });

  it.each([
    [999, false],
    [1000, true],
    [2000, true],
    [2001, false],
  ])('at %i: %s', (now, expected) => {
    expect(isOnNow(item('', 1000, 2000), now)).toBe(expected);
  });

  it.each([
    ['the one that began last', [item('a', 100, 900), item('b', 300, 900), item('c', 200, 900)], 'b'],
    ['the upper of two that began together', [item('a', 100, 900), item('b', 100, 900)], 'a'],
    ['nothing between sessions', [item('a', 100, 400), item('b', 600, 900), item('c')], undefined],
  ])('begins with %s', (_, items, found) => {
    expect(findOnNow(items, 500)?.Id).toBe(found);
  });
});
