/*
 * Records the seconds at which repeated work starts when it is quick, slow or failing, and checks
 * that stopping clears the timer.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { repeat } from './repeat';

afterEach(() => vi.useRealTimers());

test.each<[what: string, work: () => Promise<unknown>, seconds: number[]]>([
  ['keeps its beat while answers take time', () => new Promise((done) => setTimeout(done, 300)), [0, 1, 2, 3, 4, 5, 6]],
  ['never asks twice at once', () => new Promise((done) => setTimeout(done, 2900)), [0, 3, 6]],
  ['asks less often while it fails', () => Promise.reject(new Error('Refused')), [0, 2, 6]],
])('%s, and leaves no timer', async (_what, work, seconds) => {
  vi.useFakeTimers({ now: 0 });
  const asked: number[] = [];
  const stop = repeat('Trying', 1000, () => {
    asked.push(Math.round(Date.now() / 1000));
    return work();
  });
  await vi.advanceTimersByTimeAsync(6100);
  stop();
  await vi.advanceTimersByTimeAsync(20_000);
  // Work of 2.9 seconds overruns its period, so the next start follows at once, rounded to 3.
  // Failures double the pause: 2, then 4 seconds.
  expect(asked).toEqual(seconds);
  expect(vi.getTimerCount()).toBe(0);
});
