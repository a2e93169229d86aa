/*
 * Takes two plans with the same times, one agreed and one still requested, through faked minutes
 * and counts how often each asks.
 */
import { expect, it, onTestFinished, vi } from 'vitest';
import { MINUTE_MS } from '../../core/time/wallClock';
import { askBeforeStarts } from './askBeforeStarts';

it('asks just before and just after the beginning, and of what is agreed only before', async () => {
  vi.useFakeTimers({ now: Date.parse('2030-06-14T09:55Z') });
  onTestFinished(() => void vi.useRealTimers());
  const plan = { start: '2030-06-14T10:00Z', end: '2030-06-14T10:15Z' };
  const ask = { agreed: vi.fn(async () => {}), requested: vi.fn(async () => {}) };
  askBeforeStarts(() => [{ ...plan, isAgreed: true }], ask.agreed);
  askBeforeStarts(() => [{ ...plan, isAgreed: false }], ask.requested);
  const asked = async (minutes: number) => {
    await vi.advanceTimersByTimeAsync(minutes * MINUTE_MS);
    return [ask.agreed.mock.calls.length, ask.requested.mock.calls.length];
  };
  // The lead is random, from 15 to 45 seconds, so whole minutes suit every draw: 09:59 comes
  // before it, 10:01 after it. Counts add up.
  expect(await asked(4)).toEqual([0, 0]);
  expect(await asked(1)).toEqual([1, 1]);
  expect(await asked(1)).toEqual([1, 2]);
});
