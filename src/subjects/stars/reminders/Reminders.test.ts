/*
 * Runs Reminders on a fake clock with a mocked sheet whose promise stays open until a test calls
 * close. An item's id is its start in seconds from NOW, and shown gives one string of ids for each
 * sheet.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { Reminders } from './Reminders';

const NOW = Date.UTC(2024, 4, 2, 9);
const inSeconds = (seconds: number) => ({
  Id: String(seconds),
  StartDateTimeUtc: new Date(NOW + seconds * 1000).toISOString(),
});

let close: () => void;
const show = vi.fn(
  (_items: { Id: string }[]) =>
    new Promise<void>((resolve) => {
      close = resolve;
    }),
);
const shown = () => show.mock.calls.map(([items]) => items.map(({ Id }) => Id).join(' '));

beforeEach(() => {
  vi.useFakeTimers({ now: NOW });
  show.mockClear();
});

it('reminds of what begins within half a minute, and of nothing that has begun', () => {
  const items = [31, 30, 1, 0, -1].map(inSeconds);
  // 31 is still too early, 0 has just begun, and an item without a start time is passed over.
  new Reminders(() => [...items, { Id: 'unknown' }], show).start();
  expect(shown()).toEqual(['30 1']);
});

it('reminds once, and of the next when the first has been closed', async () => {
  new Reminders(() => [20, 45].map(inSeconds), show).start();
  // By now 45 is only 25 seconds away, but the open sheet holds it back until close.
  await vi.advanceTimersByTimeAsync(20_000);
  expect(shown()).toEqual(['20']);
  close();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(shown()).toEqual(['20', '45']);
});

it('shows one sheet, however often the stars are read', async () => {
  const reminders = new Reminders(() => [inSeconds(25)], show);
  reminders.start();
  // This clears what was reminded, yet the sheet is still open, so its check returns early.
  reminders.start();
  expect(shown()).toEqual(['25']);
  close();
  await vi.advanceTimersByTimeAsync(10_000);
  expect(shown()).toEqual(['25']);
  reminders.start();
  expect(shown()).toEqual(['25', '25']);
});
