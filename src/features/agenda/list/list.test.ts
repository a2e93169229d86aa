import { describe, expect, it } from 'vitest';
import { chooseDay } from './days';
import { findOnNow, isOnNow } from './onNow';

describe('the day on which the list opens', () => {
  const days = ['2026-05-14', '2026-05-15'];

  it.each([
    ['today', '2026-05-15', '2026-05-14', true, '2026-05-15'],
    ['the day chosen before, when the event is not on', '2026-06-01', '2026-05-15', true, '2026-05-15'],
    ['all days, when that day has gone', '2026-06-01', '2026-05-16', true, ''],
    ['the first day, where every day has a tab', '2026-06-01', '2026-05-15', false, '2026-05-14'],
  ])('is %s', (_, today, before, hasAllDays, day) => {
    expect(chooseDay({ days, today, before, hasAllDays })).toBe(day);
  });
});

describe('what is on now', () => {
  const item = (Id: string, start?: number, end?: number) => ({
    Id,
    EventTimeZoneStartDate: start,
    EventTimeZoneEndDate: end,
  });

  it.each([
    [999, false],
    [1000, true],
    [2000, true],
    [2001, false],
  ])('at %i: %s', (now, expected) => {
    expect(isOnNow(item('', 1000, 2000), now)).toBe(expected);
  });

  it.each([
    ['the one that began last', [item('a', 100, 900), item('b', 300, 900), item('c', 200, 900)], 'b'],
    ['the upper of two that began together', [item('a', 100, 900), item('b', 100, 900)], 'a'],
    ['nothing between sessions', [item('a', 100, 400), item('b', 600, 900), item('c')], undefined],
  ])('begins with %s', (_, items, found) => {
    expect(findOnNow(items, 500)?.Id).toBe(found);
  });
});
