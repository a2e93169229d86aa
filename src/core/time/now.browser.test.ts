/*
 * Checks what followers of the app's clocks see while fake time is advanced or set: seconds,
 * countdowns, zones, days and ten-second steps. Effects stand in for drawn views and record each
 * value, and stopping the last one must end the timer. The configuration is shared between cases,
 * so those that set it reset it to null.
 */
import { computed, effect } from '@preact/signals';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../app';
import type { MobileAppConfiguration, UserDetails } from '../records';
import { toLocalTime } from './DateHelper';
import { nowInSteps, secondsLeftHere, serverNow } from './now';
import { today } from './today';
import { whenClockIsSet } from './whenClockIsSet';

// Local time, 2.7 seconds before midnight, so a short advance reaches the 15th.
beforeEach(() => void vi.useFakeTimers({ now: new Date(2030, 4, 14, 23, 59, 57, 300) }));
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

const comeBack = () => document.dispatchEvent(new Event('visibilitychange'));

it('skips no second, and leaves no timer', () => {
  const seconds: number[] = [];
  const stop = effect(() => void seconds.push(new Date(serverNow()).getSeconds()));
  vi.advanceTimersByTime(3000);
  stop();
  // Beats come 10 ms after each full second: at 710, 1710 and 2710 ms.
  expect(seconds).toEqual([57, 58, 59, 0]);
  expect(vi.getTimerCount()).toBe(0);
});

it('goes on with a countdown when the platform sets the time right', () => {
  const setRight = (ServerTimeDiff: number) =>
    setAppConfiguration({ UserDetails: { ServerTimeDiff } as UserDetails } as MobileAppConfiguration);
  const left: number[] = [];
  const end = Date.now() + 4000;
  const stop = effect(() => void left.push(secondsLeftHere(end)));
  vi.advanceTimersByTime(1000);
  setRight(-60);
  vi.advanceTimersByTime(3000);
  stop();
  setAppConfiguration(null);
  // The correction can run the effect again with an unchanged count, so repeats are dropped.
  expect([...new Set(left)]).toEqual([4, 3, 2, 1, 0]);
});

it('draws times anew in another time zone', () => {
  const travel = (timeZone: string, offset: number) => {
    vi.spyOn(Intl, 'DateTimeFormat').mockReturnValue({ resolvedOptions: () => ({ timeZone }) } as never);
    // In minutes behind UTC: -120 shows 14:00 UTC as 4:00pm, 240 as 10:00am. The zone's name must
    // change too, as followers are woken by that.
    vi.spyOn(Date.prototype, 'getTimezoneOffset').mockReturnValue(offset);
  };
  setAppConfiguration({ UserDetails: {} } as MobileAppConfiguration);
  travel('Europe/Copenhagen', -120);
  const time = computed(() => toLocalTime('2030-05-14T14:00:00Z'));
  const seen: string[] = [];
  const stop = effect(() => void seen.push(time.value));
  travel('America/New_York', 240);
  vi.advanceTimersByTime(10_000);
  expect(seen).toEqual(['4:00pm', '10:00am']);
  stop();
  setAppConfiguration(null);
});

it('tells of a clock that was set, and not of time that has passed', () => {
  const act = vi.fn();
  const stop = whenClockIsSet(act);
  vi.advanceTimersByTime(60_000);
  expect(act).not.toHaveBeenCalled();
  vi.setSystemTime(Date.now() - 900_000);
  vi.advanceTimersByTime(60_000);
  // The first call stores the new gap between the clocks, so later beats in that minute stay
  // silent.
  expect(act).toHaveBeenCalledOnce();
  stop();
});

it('tells of a new day once, also after the device has slept', () => {
  const days: unknown[] = [];
  const stop = effect(() => void days.push(today()?.day));
  vi.advanceTimersByTime(60_000);
  expect(days).toEqual([14, 15]);
  // Setting the time fires no timer; the visibility event brings the beat.
  vi.setSystemTime(new Date(2030, 4, 16, 8));
  comeBack();
  expect(days).toEqual([14, 15, 16]);
  stop();
  vi.setSystemTime(new Date(2030, 4, 17));
  // Without followers both still read the clock afresh, and midnight falls exactly on a ten-second
  // step.
  expect([today()?.day, nowInSteps()]).toEqual([17, Date.now()]);
});

it('gives neighbours in a list the same moment, whenever each is drawn', () => {
  const first = nowInSteps();
  vi.advanceTimersByTime(2600);
  // 57.3 and 59.9 seconds both round down to 50; at 60.0 the next step begins.
  expect(nowInSteps()).toBe(first);
  vi.advanceTimersByTime(100);
  expect(nowInSteps()).toBe(first + 10_000);
  // Also when the device's clock is an hour late
  setAppConfiguration({ UserDetails: { ServerTimeDiff: 3600 } as UserDetails } as MobileAppConfiguration);
  expect(nowInSteps()).toBe(first + 10_000 + 3_600_000);
  setAppConfiguration(null);
});
