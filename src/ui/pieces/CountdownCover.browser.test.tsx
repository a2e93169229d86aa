/*
 * Steps a fake clock through the countdown and reads the number on screen after each second. An
 * empty string means that the cover has removed itself.
 */
import { render } from 'preact';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { CountdownCover } from './CountdownCover';

beforeEach(() => {
  vi.useFakeTimers();
});

afterEach(() => {
  render(null, document.body);
  vi.useRealTimers();
});

const seconds = () => document.querySelector('[role="timer"]')?.textContent ?? '';

it.each([
  { number: 2, shows: ['2', '1', '0', ''] },
  { number: 0, shows: ['0', ''] },
  { number: -3, shows: ['-3', ''] },
])('counts from $number', async ({ number, shows }) => {
  const onEnd = vi.fn();
  render(<CountdownCover number={number} onEnd={onEnd} />, document.body);
  await vi.advanceTimersByTimeAsync(100); // effects run with the next frame
  const seen = [seconds()];
  // `onEnd` must wait for the tick after 0: from 2 that is the third tick, from 0 or -3 the first.
  while (seen.length < shows.length) {
    expect(onEnd).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(1000);
    seen.push(seconds());
  }
  expect(seen).toEqual(shows);
  expect(onEnd).toHaveBeenCalledOnce();
});

it('counts anew from a changed number, even after its end', async () => {
  // Both rounds draw into the same component, so 3 has to revive a countdown that ended at 0.
  for (const number of [0, 3]) {
    render(<CountdownCover number={number} />, document.body);
    await vi.advanceTimersByTimeAsync(100);
    expect(seconds()).toBe(String(number));
    await vi.advanceTimersByTimeAsync(1000);
  }
});
