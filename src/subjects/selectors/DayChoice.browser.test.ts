/*
 * Checks which day a DayChoice shows at the start, after midnight and after a change of the
 * configuration. choiceOn stops the clock late in the evening, sets the form of the selector and
 * only then creates the choice, which works out the current day in its constructor. The choice is
 * shared with the clean-up, which ends it after each test.
 */
import { signal } from '@preact/signals';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../../core/app';
import type { MobileAppConfiguration } from '../../core/records';
import { DayChoice } from './DayChoice';

const DAYS = ['2026-05-14', '2026-05-15', '2026-05-16'];
let choice: DayChoice;

const configure = (SelectFieldOption: string) =>
  setAppConfiguration({ MobileAppPreferences: { SelectFieldOption } } as MobileAppConfiguration);

function choiceOn(today: string, SelectFieldOption = '') {
  // Without a zone the text is local time, so midnight is one hour away wherever the tests run.
  vi.useFakeTimers({ now: new Date(`${today}T23:00`) });
  configure(SelectFieldOption);
  choice = new DayChoice(signal(DAYS));
  return choice;
}

afterEach(() => {
  choice.dispose();
  // Nothing may still be scheduled once the choice is disposed of. The count belongs to the fake
  // clock and has to be read before the real one returns.
  expect(vi.getTimerCount()).toBe(0);
  vi.useRealTimers();
});

describe('a list begins at', () => {
  it.each([
    ['today', '2026-05-15', '2026-05-14', '', '2026-05-15'],
    ['the day chosen before, when the event is not on', '2026-06-01', '2026-05-15', '', '2026-05-15'],
    ['all days, when that day has gone', '2026-06-01', '2026-05-13', '', ''],
    ['the first day, where every day has a tab', '2026-06-01', '2026-05-15', 'Slider', '2026-05-14'],
  ])('%s', (_, today, before, form, day) => {
    const { chosen } = choiceOn(today, form);
    // A day outside the list, such as 2026-05-13, is replaced by the choice's own effect at once,
    // before begin() is called below.
    chosen.value = before;
    choice.begin();
    expect(chosen.value).toBe(day);
  });
});

it.each(['', 'Slider'])('begins at the day of the clocks that the attendee goes by (%s)', (SelectFieldOption) => {
  choiceOn('2026-05-15');
  // getTimezoneOffset counts minutes with the opposite sign: at UTC+2 it is -120, which gives
  // 7,200,000 ms. The event's clocks are two hours ahead of that, so 23:00 here is 01:00 on the
  // 16th there.
  const offset = -new Date().getTimezoneOffset() * 60_000;
  const MobileAppPreferences = { SelectFieldOption, EventTimeZoneMilliseconds: offset + 2 * 60 * 60 * 1000 };
  const days = ['', 'EventTimeZone'].map((PreferredTimezone) => {
    setAppConfiguration({ MobileAppPreferences, UserDetails: { PreferredTimezone } } as MobileAppConfiguration);
    choice.begin();
    return choice.chosen.value;
  });
  expect(days).toEqual(['2026-05-15', '2026-05-16']);
});

describe('when the night is over', () => {
  it.each([
    ['the day before gives way to the new one', '2026-05-14', '2026-05-14', '2026-05-15'],
    ['a day that is yet to come stays', '2026-05-14', '2026-05-16', '2026-05-16'],
    ['the last day stays', '2026-05-16', '2026-05-16', '2026-05-16'],
    ['the list of all days gives way to the event’s first', '2026-05-13', '', '2026-05-14'],
  ])('%s', (_, today, read, day) => {
    const { chosen } = choiceOn(today);
    chosen.value = read;
    // From 23:00 to 01:00 of the next day. The empty text sorts before every date, so "all days"
    // moves on like a day gone by, whereas after the 16th comes a day that isn't in the list.
    vi.advanceTimersByTime(2 * 60 * 60 * 1000);
    expect(chosen.value).toBe(day);
  });

  it('and not before: all days stay when the attendee’s details are renewed', () => {
    const { chosen } = choiceOn('2026-05-15');
    chosen.value = '';
    // The configuration is a new object, but the day worked out from it is the same, so the effect
    // that moves the choice on doesn't run.
    configure('');
    expect(chosen.value).toBe('');
  });
});
