/*
 * Settles overlapping questions out of order and checks which answers may still be taken.
 */
import { expect, it } from 'vitest';
import { Turns } from './Turns';

it('takes no answer that is older than what was taken, and none that is outdated', () => {
  const turns = new Turns();
  const [first, second, third] = [turns.begin(), turns.begin(), turns.begin()];
  // Taking the second of three refuses the first, while the third is still awaited.
  expect([second(), first(), turns.isWaiting.value]).toEqual([true, false, true]);
  expect([third(), third(), turns.isWaiting.value]).toEqual([true, true, false]);

  const another = turns.begin();
  const only = turns.beginAnew();
  expect([another(), turns.isWaiting.value]).toEqual([false, true]);
  turns.outdate();
  expect([only(), turns.isWaiting.value]).toEqual([false, false]);
});
