/*
 * Checks standingOf around its limits, such as 1801 and 1800 seconds for the half hour. The four
 * answers are joined into one text, so an unexpected one fails too.
 */
import { expect, it } from 'vitest';
import { standingOf } from './standing';

it.each([
  [43_201, ''],
  [43_200, 'seats'],
  [3600, 'seats'],
  [3599, 'in 59m seats'],
  [1801, 'in 30m seats'],
  [1800, 'in 30m soon seats'],
  [125, 'in 2m soon seats'],
  [59, 'in 59s soon seats'],
  [0, 'live soon seats'],
  [-7200, 'live soon seats'],
])('%i seconds before the start: %s', (secondsLeft, expected) => {
  const { isLive, startsIn, isSoon, showsSeats } = standingOf(secondsLeft);
  const said = [isLive && 'live', startsIn && `in ${startsIn}`, isSoon && 'soon', showsSeats && 'seats'];
  expect(said.filter(Boolean).join(' ')).toBe(expected);
});
