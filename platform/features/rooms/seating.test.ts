/*
 * Checks the rooms that newcomers get, from nobody arriving to rooms without a limit; `_` only
 * names the case.
 */
import { expect, it } from 'vitest';
import { roomsFor } from './seating';

it.each([
  ['nobody', 0, [], 4, []],
  ['five in rooms for four', 5, [], 4, [1, 2, 1, 2, 1]],
  ['a latecomer', 1, [1, 1, 1, 2, 2], 4, [2]],
  ['one too many', 1, [2, 2], 2, [1]],
  ['a single group', 3, [1], Number.POSITIVE_INFINITY, [1, 1, 1]],
])('seats %s', (_, newcomers, taken, size, rooms) => {
  expect(roomsFor(newcomers, taken, size)).toEqual(rooms);
});
