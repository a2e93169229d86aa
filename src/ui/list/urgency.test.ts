/*
 * Checks the order for seven lines with 3 to 5 in sight: standing still, moving forward, moving
 * backward.
 */
import { expect, it } from 'vitest';
import { byUrgency } from './urgency';

it.each([
  [null, '3456721'],
  ['forward', '5436721'],
  ['backward', '3452167'],
] as const)('draws first what stays in sight longest in a list that moves: %s', (moves, order) => {
  expect(byUrgency([1, 2, 3, 4, 5, 6, 7], { startIndex: 3, endIndex: 5 }, moves).join('')).toBe(order);
});
