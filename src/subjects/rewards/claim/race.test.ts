/*
 * Plays races for the last places with scripted readings of the table, and checks both the verdict
 * and how often the table was read.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { keepsPlace } from './race';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** "a1 me2" is one reading: each row's key, and the fraction of the second in which it came. */
const rowsIn = (reading: string) =>
  [...reading.matchAll(/([a-z]+)(\d+)/g)].map(([, RowKey = '', at]) => ({
    RowKey,
    Timestamp: `2026-05-01T10:00:00.${at}Z`,
  }));

// Columns: places, successive readings, verdict for `me`, number of reads. Seven reads are the
// first one and one after each of six pauses. In "coming again", `a4` and `b3` weren't in the
// first reading, so only `me` is left to count.
it.each([
  ['enough for all', 2, ['a1 me2'], true, 1],
  ['the later of two', 1, ['a1 me2'], false, 1],
  ['the earlier of two', 1, ['a2 me1', 'a2 me1', 'me1'], true, 3],
  ['earlier by less than a millisecond', 1, ['a1231 me123', 'me123'], true, 2],
  ['a tie, and the smaller key', 1, ['me1 z1', 'me1'], true, 2],
  ['a tie, and the greater key', 1, ['a1 me1'], false, 1],
  ['the second of three for two places', 2, ['a1 me2 b3', 'a1 me2'], true, 2],
  ['others keep coming, and coming again', 1, ['me1 a2', 'me1 a4 b3'], true, 2],
  ['the later one has won already', 1, ['me1 a2'], false, 7],
])('%s', async (_, places, readings, keeps, looks) => {
  let done = 0;
  // When the readings run out, the last one repeats.
  const outcome = keepsPlace('me', places, async () => rowsIn(readings[done++] ?? readings.at(-1) ?? ''));
  // The pauses use fake timers, so these must run before the outcome is awaited, or it would never
  // settle.
  await vi.runAllTimersAsync();
  expect([await outcome, done]).toEqual([keeps, looks]);
});
