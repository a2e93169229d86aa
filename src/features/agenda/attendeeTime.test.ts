/*
 * Checks that an item's day, times and speaker slots move together into the attendee's time zone,
 * also when one of its UTC moments is missing.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../../core/app';
import type { MobileAppConfiguration } from '../../core/records';
import { itemInAttendeeTime } from './attendeeTime';

afterEach(() => vi.unstubAllEnvs());

const START = '2026-05-14T23:30:00+00:00';
const END = '2026-05-15T00:15:00+00:00';

/** The event is an hour ahead of UTC. */
const item = {
  Id: '1',
  Date: '2026-05-15T00:00:00+00:00',
  StartTime: '0030',
  EndTime: '0115',
  StartDateTimeUtc: START,
  EndDateTimeUtc: END,
  SessionSpeakers: [{ Id: 'a', StartTime: '0045', EndTime: null }],
};

// New York is four hours behind UTC in May: 23:30 becomes 19:30 on the 14th, and the slot, 15
// minutes after the start, becomes 19:45. Without a UTC start, 00:30 on the 15th less the event's
// hour gives the same 23:30.
it.each([
  ['an earlier day', 'America/New_York', {}, '2026-05-14', '1930', '2015', '1945'],
  ['a later day', 'Europe/Helsinki', {}, '2026-05-15', '0230', '0315', '0245'],
  ['half an hour beside the others', 'Asia/Kolkata', {}, '2026-05-15', '0500', '0545', '0515'],
  ['no start of its own', 'UTC', { StartDateTimeUtc: null }, '2026-05-14', '2330', '0015', '2345'],
  ['no end of its own', 'UTC', { EndDateTimeUtc: undefined }, '2026-05-14', '2330', '0015', '2345'],
])('shows an item with %s', (_, zone, changes, day, start, end, slot) => {
  vi.stubEnv('TZ', zone);
  // 3,600,000 milliseconds are the event's one hour.
  const configuration = { MobileAppPreferences: { EventTimeZoneMilliseconds: 3_600_000 }, UserDetails: {} };
  setAppConfiguration(configuration as unknown as MobileAppConfiguration);
  const shown = itemInAttendeeTime({ ...item, ...changes });
  expect([shown.Date, shown.StartTime, shown.EndTime]).toEqual([`${day}T00:00:00+00:00`, start, end]);
  expect(shown.SessionSpeakers?.[0]).toMatchObject({ StartTime: slot, EndTime: null });
});
