import { beforeEach, expect, it } from 'vitest';
import { setAppConfiguration } from '../../../core/app';
import type { MobileAppConfiguration } from '../../../core/records';
import type { MeetingHubConnection } from '../../../data/records/meetings';
import { getDateDisplay, getDayOptions, getFormValues, getTimeDisplay, requestedTimes } from './meetingTimes';

const HOUR_MS = 60 * 60 * 1000;

/** The event is two hours ahead of UTC, the device is in UTC. */
function attendWith(PreferredTimezone: string | null) {
  setAppConfiguration({
    MobileAppPreferences: { EventTimeZoneMilliseconds: 2 * HOUR_MS },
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

const proposal = { date: '2024-06-04', time: '630', duration: '15' };

beforeEach(() => attendWith('EventTimeZone'));

it('offers the days of the event', () => {
  expect(getDayOptions()).toEqual([{ value: '2024-06-04', text: 'Tuesday Jun 4' }]);
});

it.each([
  ['the event', 'EventTimeZone', '2024-06-04T08:30+00:00', '10:30am - 10:45am'],
  ['the device', null, '2024-06-04T10:30+00:00', '10:30am - 10:45am'],
])('takes and shows times by the clocks of %s, as the attendee has chosen', (_whose, zone, start, times) => {
  attendWith(zone);
  const { requestedScheduledMeetingDateTime, requestedScheduledMeetingEndDateTime } = requestedTimes(proposal);
  expect(requestedScheduledMeetingDateTime).toBe(start);
  const connection = {
    scheduledMeetingDateTime: requestedScheduledMeetingDateTime,
    scheduledMeetingEndDateTime: requestedScheduledMeetingEndDateTime,
  } as MeetingHubConnection;
  expect([getDateDisplay(connection), getTimeDisplay(connection)]).toEqual(['Tuesday June 4, 2024', times]);
  expect(getFormValues(connection)).toEqual(proposal);
});
