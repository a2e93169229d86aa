/*
 * Checks two helpers of the diary list: the change of a slot's day and times into the zone the
 * attendee reads, and the colour for the state of a slot.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../../../core/app';
import type { MobileAppConfiguration } from '../../../core/records';
import type { Meeting } from '../../../data/records/meetings';
import { inAttendeeTime } from './attendeeTime';
import { statusColour } from './statusColour';

// A stubbed `TZ` would otherwise stay in force for the tests that follow.
afterEach(() => vi.unstubAllEnvs());

// In May 23:30 in Copenhagen is 21:30 UTC, which is 06:30 in Tokyo on the following day. The date
// therefore has to move along with the times, from 2 to 3 May.
it.each([
  ['the device’s zone', '', '2024-05-03 0630-0645'],
  ['the event’s zone', 'EventTimeZone', '2024-05-02 2330-2345'],
])('a meeting late in Copenhagen, read in Tokyo in %s', (_, PreferredTimezone, expected) => {
  // Makes Tokyo the device's zone, before any time is worked out.
  vi.stubEnv('TZ', 'Asia/Tokyo');
  const configuration = { MobileAppPreferences: {}, UserDetails: { PreferredTimezone } };
  setAppConfiguration(configuration as unknown as MobileAppConfiguration);
  const late: Meeting = {
    Id: 'late',
    Date: '2024-05-02T00:00:00+00:00',
    StartTime: '2330',
    EndTime: '2345',
    StartDateTimeUtc: '2024-05-02T21:30:00+00:00',
    EndDateTimeUtc: '2024-05-02T21:45:00+00:00',
  };
  const [meeting] = inAttendeeTime([late]);
  expect(`${meeting?.Date?.slice(0, 10)} ${meeting?.StartTime}-${meeting?.EndTime}`).toBe(expected);
});

// The rows fix the order of the tests as well as the colours: the first has two states at once,
// and a blocked slot named 'Free' must not turn grey.
it.each<[string, Partial<Meeting>, string]>([
  ['a no-show, though it was confirmed', { NoShow: true, MeetingStatus: 'Confirmed' }, '#FF0000'],
  ['a confirmed meeting', { MeetingStatus: 'Confirmed' }, '#7EBF48'],
  ['a request', { MeetingStatus: 'Requested' }, '#FF7F00'],
  ['a free slot that is blocked', { Name: 'Free', Blocked: true }, '#FF7F00'],
  ['a free slot', { Name: 'Free' }, '#7B7B7B'],
  ['anything else', {}, '#24375D'],
])('the colour of %s', (_, meeting, colour) => {
  expect(statusColour({ Id: 'slot', ...meeting })).toBe(colour);
});
