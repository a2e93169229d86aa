/*
 * Checks which days and times are offered, and how a proposal turns into instants and back, with a
 * fixed clock and differing time zones. Before each test the time is set to 1 June 2024 and the
 * attendee goes by the event's clocks; tests that need another moment or zone set it themselves.
 * The sole day on offer is given as 22:00 UTC on 3 June, which is midnight on 4 June two hours
 * ahead.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../../../core/app';
import type { MobileAppConfiguration, MobileAppPreferences } from '../../../core/records';
import type { MeetingHubConnection } from '../../../data/records/meetings';
import {
  getDateDisplay,
  getDayOptions,
  getFormValues,
  getTimeDisplay,
  getTimeOptions,
  offered,
  requestedTimes,
} from './meetingTimes';

const HOUR_MS = 60 * 60 * 1000;

/** The event is two hours ahead of UTC, the device is in UTC. */
function attendWith(PreferredTimezone: string | null, preferences: Partial<MobileAppPreferences> = {}) {
  setAppConfiguration({
    MobileAppPreferences: { EventTimeZoneMilliseconds: 2 * HOUR_MS, ...preferences },
    MobileAppComponents: [
      {
        Type: 'ScanContacts',
        ComponentDataField: 'MeetingHubContacts',
        ScheduledMeetingUtcDateOptions: ['2024-06-03T22:00:00Z'],
      },
    ],
    UserDetails: { PreferredTimezone },
  } as unknown as MobileAppConfiguration);
}

/**
 * 630 minutes after midnight is 10:30.
 */
const proposal = { date: '2024-06-04', time: '630', duration: '15' };

const goTo = (moment: string) => {
  vi.setSystemTime(moment);
  attendWith('EventTimeZone');
};
beforeEach(() => goTo('2024-06-01'));
afterEach(() => vi.useRealTimers());

it('offers the days of the event', () => {
  expect(getDayOptions()).toEqual([{ value: '2024-06-04', text: 'Tuesday Jun 4' }]);
});

it('offers in winter the days of an event in summer, in the event’s form', () => {
  // The fixed offset is one hour, but the named zone has summer time in June. 22:00 UTC is
  // therefore midnight on 4 June, where one hour would give 23:00 on the 3rd.
  vi.setSystemTime('2024-01-15');
  attendWith('EventTimeZone', {
    EventTimeZoneId: '(UTC+01:00) Brussels, Copenhagen, Madrid, Paris',
    EventTimeZoneMilliseconds: HOUR_MS,
    DateFormat: 'European',
    TimeFormat: 'Military',
  });
  expect(getDayOptions()).toEqual([{ value: '2024-06-04', text: '04/06/2024' }]);
  expect(getTimeOptions('2024-06-04').at(-1)?.text).toBe('23:30');
  const connection = {
    scheduledMeetingDateTime: '2024-06-04T13:30Z',
    scheduledMeetingEndDateTime: '2024-06-04T13:45Z',
  };
  const shown = connection as MeetingHubConnection;
  expect([getDateDisplay(shown), getTimeDisplay(shown)]).toEqual(['04/06/2024', '15:30 - 15:45']);
});

it('offers nothing that has passed, however long the form has been open', () => {
  expect(getTimeOptions('2024-06-04')).toHaveLength(48);
  // It is 22:59:59 at the event, so 23:00 is the first start still ahead.
  goTo('2024-06-04T20:59:59Z');
  expect(getTimeOptions('2024-06-04').map(({ text }) => text)).toEqual(['11:00 PM', '11:30 PM']);
  expect(offered(proposal)).toEqual({ ...proposal, time: '' });
  // Now it is 23:30 there. A start has to be later than the current minute, so the last one is
  // gone, and the day with it.
  goTo('2024-06-04T21:30:00Z');
  expect(getDayOptions()).toEqual([]);
});

it('offers all of the event’s day to somebody half the world away, and nothing else', () => {
  attendWith(null, { EventTimeZoneMilliseconds: -10 * HOUR_MS }); // the device is ten hours ahead
  // The event's 3 June runs from 10:00 UTC on the 3rd to 10:00 UTC on the 4th. On the device it
  // covers parts of two days, the last start being 9:30.
  expect(getDayOptions().map(({ value }) => value)).toEqual(['2024-06-03', '2024-06-04']);
  const [first, last] = ['2024-06-03', '2024-06-04'].map((day) => getTimeOptions(day).map(({ text }) => text));
  expect([first?.at(0), last?.at(-1)]).toEqual(['10:00 AM', '9:30 AM']);
});

it.each([
  ['the event', 'EventTimeZone', '2024-06-04T08:30+00:00', '10:30am - 10:45am'],
  ['the device', null, '2024-06-04T10:30+00:00', '10:30am - 10:45am'],
])('takes and shows times by the clocks of %s, as the attendee has chosen', (_whose, zone, start, times) => {
  attendWith(zone);
  const { requestedScheduledMeetingDateTime, requestedScheduledMeetingEndDateTime } = requestedTimes(proposal);
  expect(requestedScheduledMeetingDateTime).toBe(start);
  // The requested times are put in as the scheduled ones, to see that display and form give back
  // what was proposed.
  const connection = {
    scheduledMeetingDateTime: requestedScheduledMeetingDateTime,
    scheduledMeetingEndDateTime: requestedScheduledMeetingEndDateTime,
  } as MeetingHubConnection;
  expect([getDateDisplay(connection), getTimeDisplay(connection)]).toEqual(['Tuesday June 4, 2024', times]);
  expect(getFormValues(connection)).toEqual(proposal);
});
