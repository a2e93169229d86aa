/*
 * Checks how the platform's date-times read to an attendee who goes by the event's zone or by the
 * device's clock. A test usually puts preferences and an attendee into the shared app
 * configuration, sets the device's zone and, where "now" matters, its clock, and then compares the
 * texts or instants that the helpers return. The order counts, since the helpers read all three
 * when they are called. Zone and clock are put back after each test, while the configuration stays
 * until the next `open` replaces it. Many rows sit on a change to or from summer time, where a
 * fixed offset and a real zone give different answers.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../app';
import type { MobileAppConfiguration, MobileAppPreferences, UserDetails } from '../records';
import * as DateHelper from './DateHelper';
import * as EventDates from './EventDates';
import { secondsAhead } from './secondsAhead';
import { timeZones } from './timeZones';
import { instantOn, offsetIn } from './zones';

afterEach(() => {
  // Without this the zone set by one test would still apply to the next, and rows that build local
  // dates would shift.
  vi.unstubAllEnvs();
  // `setSystemTime` is used here without fake timers, so it replaces just the date and leaves
  // timeouts running. This call brings the real clock back.
  vi.useRealTimers();
});

const SYDNEY = '(UTC+10:00) Canberra, Melbourne, Sydney';
/**
 * Sydney's offset outside summer time. In summer its clocks are eleven hours ahead, so a January
 * result tells whether the zone or this fixed offset was used.
 */
const TEN_HOURS = 10 * 60 * 60 * 1000;
const MESSAGES = {
  Today: 'Heute',
  Tomorrow: 'Morgen',
  JustNow: 'gerade',
  MinuteAgo: 'Minute',
  SecondsAgo: 'Sekunden',
  MonthsAgo: 'Monate',
  YearAgo: 'Jahr',
};

/**
 * The attendee decides whose clock counts: null, the default, is signed out and reads the event's
 * zone, while an empty object is an attendee without a preferred zone, who reads the device's
 * time. Preferences given here override the Sydney defaults. The cast is needed because the object
 * holds just a part of the configuration.
 */
function open(preferences: Partial<MobileAppPreferences>, attendee: Partial<UserDetails> | null = null) {
  const MobileAppPreferences = { EventTimeZoneId: SYDNEY, EventTimeZoneMilliseconds: TEN_HOURS, ...preferences };
  setAppConfiguration({
    MobileAppPreferences,
    UserDetails: attendee,
    Messages: MESSAGES,
  } as unknown as MobileAppConfiguration);
}

/**
 * Node takes up a change of TZ at once, so local dates made after this call are in the new zone.
 * Call it before building such dates.
 */
const deviceIn = (zone: string) => vi.stubEnv('TZ', zone);

describe('zones', () => {
  it('are all known to the device', () => {
    // A null entry is a platform text that has no zone, and passes. For the others, null from
    // `offsetIn` means that the device doesn't know the zone.
    const known = Object.values(timeZones).map((zone) => zone === null || offsetIn(zone, Date.UTC(2024, 4)) !== null);
    expect(known).not.toContain(false);
  });

  // A time that the clocks skip is read with the offset from before the change: 02:30 in Paris
  // less one hour is 01:30 UTC, when clocks there show 03:30. A time that comes twice means its
  // first occurrence: 23:30 in Santiago is 02:30 UTC at three hours behind, not 03:30 at four.
  it.each([
    ['Europe/Paris', '2024-05-01T09:30', '2024-05-01T07:30'],
    ['Europe/Paris', '2024-03-31T01:59', '2024-03-31T00:59'],
    ['Europe/Paris', '2024-03-31T02:30', '2024-03-31T01:30'], // no clock shows it
    ['Europe/Paris', '2024-03-31T03:00', '2024-03-31T01:00'],
    ['Europe/Paris', '2024-10-27T03:00', '2024-10-27T02:00'],
    ['America/Santiago', '2027-09-05T00:00', '2027-09-05T04:00'], // the day begins at one
    ['America/Santiago', '2027-09-05T01:00', '2027-09-05T04:00'],
    ['America/Santiago', '2027-04-03T23:30', '2027-04-04T02:30'], // the first of two
    ['Pacific/Auckland', '2027-09-26T01:59', '2027-09-25T13:59'],
    ['Pacific/Auckland', '2027-04-04T03:00', '2027-04-03T15:00'],
  ])('show in %s %s at %s UTC', (zone, shown, utc) => {
    // Null would count as zero in a sum and pass for UTC. NaN makes the comparison fail instead.
    const there = (instant: number) => offsetIn(zone, instant) ?? Number.NaN;
    expect(instantOn(there, shown)).toBe(Date.parse(`${utc}Z`));
    expect(instantOn(there, 'soon')).toBeNaN();
  });

  // Three results that are no zone name must stay apart: the empty text is the device's own time,
  // "EventTimeZone" comes from a text that isn't in the table, here for want of one space, and
  // null from a listed text without a zone.
  it.each([
    ['signed out', SYDNEY, null, 'Australia/Sydney'],
    ['no preferred zone', SYDNEY, {}, ''],
    ['the event zone preferred', SYDNEY, { PreferredTimezone: 'EventTimeZone' }, 'Australia/Sydney'],
    ['an unknown text', SYDNEY.replace(', ', ','), null, 'EventTimeZone'],
    ['a text without a zone', '(UTC+04:00) Volgograd', null, null],
  ])('of the attendee: %s', (_, EventTimeZoneId, attendee, zone) => {
    open({ EventTimeZoneId }, attendee);
    expect(DateHelper.getContactTimeZone()).toBe(zone);
  });
});

describe('times', () => {
  // A date-time without an offset is read as UTC, so both first rows give 17:05 in Sydney. In New
  // York one minute leads from 1:59 to 3:00, and in Sydney two instants an hour apart both show
  // 2:30. The rows without a zone show 12:00 in January, where Sydney's own clocks would show
  // 13:00.
  it.each([
    ['2024-05-01T07:05:00+00:00', SYDNEY, '5:05pm', '17:05'],
    ['2024-05-01T07:05:00', SYDNEY, '5:05pm', '17:05'],
    // Summer time begins in New York, and ends in Sydney
    ['2024-03-10T06:59:00+00:00', 'device', '1:59am', '1:59'],
    ['2024-03-10T07:00:00+00:00', 'device', '3:00am', '3:00'],
    ['2024-04-06T15:30:00+00:00', SYDNEY, '2:30am', '2:30'],
    ['2024-04-06T16:30:00+00:00', SYDNEY, '2:30am', '2:30'],
    // The event's fixed offset stands in for what is no zone
    ['2024-01-01T02:00:00+00:00', '', '12:00pm', '12:00'],
    ['2024-01-01T02:00:00+00:00', '(UTC+04:00) Volgograd', '12:00pm', '12:00'],
    ['', SYDNEY, '', ''],
    [null, 'device', '', ''],
    ['soon', SYDNEY, '', ''],
  ])('%s in "%s" is %s', (dateTime, EventTimeZoneId, civil, military) => {
    deviceIn('America/New_York');
    // "device" is a mark for this table. It also lands in the preferences, but isn't read there,
    // because an attendee without a preferred zone never gets as far as the event's zone.
    const attendee = EventTimeZoneId === 'device' ? {} : null;
    open({ EventTimeZoneId }, attendee);
    expect(DateHelper.toLocalTime(dateTime)).toBe(civil);
    open({ EventTimeZoneId, TimeFormat: 'Military' }, attendee);
    expect(DateHelper.toLocalTime(dateTime)).toBe(military);
  });

  // Zero is an offset like any other and gives 11:30pm, the UTC time. Null is none, so the
  // device's zone steps in: 23:30 UTC is 7:30pm in New York. A quarter of ten hours, negated, is
  // two and a half hours back, hence 9:00pm.
  it.each([
    [TEN_HOURS, '9:30am'],
    [String(TEN_HOURS), '9:30am'],
    [0, '11:30pm'],
    [-TEN_HOURS / 4, '9:00pm'],
    [null, '7:30pm'],
  ])(
    'of an event without a zone follow its offset of %s ms, whatever the season',
    (EventTimeZoneMilliseconds, time) => {
      deviceIn('America/New_York');
      open({ EventTimeZoneId: '', EventTimeZoneMilliseconds });
      expect(DateHelper.toLocalTime('2024-05-01T23:30:00+00:00')).toBe(time);
    },
  );

  it('fall on the day of the zone that shows them', () => {
    deviceIn('America/New_York');
    // The "00" in the pattern is literal, so 9:30 in Sydney is written as 9:00am. It is a function
    // because the text must be made anew after each `open`.
    const write = () => DateHelper.toLocalTimeWithFormat('2024-05-01T23:30:00+00:00', 'dddd, MMM D, h:00a');
    open({});
    expect(write()).toBe('Thursday, May 2, 9:00am');
    open({}, {});
    expect(write()).toBe('Wednesday, May 1, 7:00pm');
  });
});

describe('server time', () => {
  it('opens a window at its start and closes it at its end', () => {
    open({}, { ServerTimeDiff: 90 });
    const [from, to] = ['2024-05-01T10:00:00+00:00', '2024-05-01T11:00:00+00:00'];
    const openAt = (serverTime: string, ...adjustment: number[]) => {
      // The server is 90 seconds ahead of the device, so the device's clock is set that much
      // earlier for the server's time to be the one given.
      vi.setSystemTime(Date.parse(`2024-05-01T${serverTime}Z`) - 90_000);
      return DateHelper.currentTimeIsBetweenWithAdjustment(from, to, ...adjustment);
    };
    expect(['09:59:59', '10:00:00', '10:59:59', '11:00:00'].map((time) => openAt(time))).toEqual([
      false,
      true,
      true,
      false,
    ]);
    // The start moves one minute back to 09:59:00, which now belongs to the window. The end stays,
    // and is still outside.
    expect(['09:58:59', '09:59:00', '11:00:00'].map((time) => openAt(time, -1, 0))).toEqual([false, true, false]);
  });
  // Fractions are cut towards zero, so -90.6 gives -90 and not -91. An answer that took 10 seconds
  // and reads 82 ahead fits a true value from 82 to 92: a known 90 lies within and is kept, 900
  // doesn't and gives way to 82.
  it.each([
    ['an answer at once', 90.6, 0, undefined, 90],
    ['a device that is ahead', -90.6, 0, undefined, -90],
    ['a slow answer that agrees with what was known', 82, 10, 90, 90],
    ['a slow answer after the device’s clock was set', 82, 10, 900, 82],
    ['an answer without a time', Number.NaN, 0, 90, 90],
  ])('is measured by %s', (_, ahead, seconds, known, expected) => {
    const now = Date.parse('2024-05-01T10:00:00Z');
    vi.setSystemTime(now);
    // `toISOString` throws on an invalid date, so the row without a time passes undefined.
    const serverUtc = Number.isNaN(ahead) ? undefined : new Date(now + ahead * 1000).toISOString();
    expect(secondsAhead(serverUtc, now - seconds * 1000, known)).toBe(expected);
  });
});

describe('dates', () => {
  const march = 'Friday, 05 March 2021';

  // The American and European forms ignore the pattern, the standard one follows it. A text
  // without a year comes back unchanged. The device is west of Greenwich, where "2021-03-05" taken
  // as midnight UTC would fall on the fourth.
  it.each([
    [march, 'American', 'dddd MMMM D', '03/05/2021'],
    ['2021-03-05', 'European', undefined, '05/03/2021'],
    ['05/03/2021', 'European', undefined, '05/03/2021'], // written before
    [march, 'Standard', undefined, march],
    [march, 'Standard', 'ddd MMM D', 'Fri Mar 5'],
    ['Friday, March 5', 'American', undefined, 'Friday, March 5'],
  ] as const)('%s in %s form by %s is %s', (date, DateFormat, pattern, text) => {
    deviceIn('America/New_York');
    open({ DateFormat });
    expect(EventDates.getFormattedDateString(date, null, pattern)).toBe(text);
  });

  it('are called today by the calendar that shows them', () => {
    deviceIn('America/New_York');
    vi.setSystemTime('2024-05-01T20:00:00Z'); // already the second of May in Sydney
    // The days are local midnights, so the device's zone must be set first. At 20:00 UTC it is
    // 16:00 on the first in New York but 6:00 on the second in Sydney, which moves "Heute" by one
    // day.
    const labels = () =>
      [1, 2, 3].map((day) => EventDates.getFormattedDateString('', new Date(2024, 4, day), 'ddd MMM D'));
    open({});
    expect(labels()).toEqual(['', 'Heute', 'Morgen']);
    open({}, {});
    expect(labels()).toEqual(['Heute', 'Morgen', '']);
  });

  // These dates are made when the tests are collected, in the machine's own zone. The test
  // therefore leaves the zone alone, or the hours would shift. `MESSAGES` has no word for
  // yesterday, and the English one is expected. The year appears when it isn't the current one.
  it.each([
    [new Date(2024, 4, 1, 0, 5), 'Heute 12:05am'],
    [new Date(2024, 3, 30, 12), 'Yesterday 12:00pm'],
    [new Date(2024, 7, 5, 23, 59), 'Monday, August 05 11:59pm'],
    [new Date(2023, 7, 5, 9), 'Saturday, August 05, 2023 9:00am'],
  ])('%s reads %s', (date, text) => {
    vi.setSystemTime(new Date(2024, 4, 1, 23));
    open({}, {});
    expect(EventDates.getFancyFormattedDateString(date)).toBe(text);
  });

  it.each([
    [-5, 'gerade'],
    [59, '59 Sekunden'],
    [60, '1 Minute'],
    [364 * 86400, '12 Monate'],
    [365 * 86400, '1 Jahr'],
  ])('%i seconds ago is %s', (seconds, text) => {
    // The extra 900 ms show that parts of a second are dropped: 59.9 seconds must read as 59,
    // where rounding would make a minute of them. A moment five seconds ahead counts as just now.
    vi.setSystemTime('2024-05-01T10:00:00.900Z');
    expect(EventDates.timeSince(new Date(Date.parse('2024-05-01T10:00:00Z') - seconds * 1000))).toBe(text);
  });
});

describe('what a London event has on the night after the change to summer time', () => {
  // Here the start must be worked out from the day, the digits and the event's zone. At 00:30
  // London is already an hour ahead, so it is 23:30 UTC on the 28th. The configured offset of 0
  // would give 00:30 UTC, and 20:30 instead of 19:30 in New York.
  const record = { Date: '2027-03-29T00:00:00+00:00', StartTime: '0030', EndTime: '0115' };
  const withInstants = {
    ...record,
    DateString: 'Monday, March 29, 2027',
    StartDateTimeUtc: '2027-03-28T23:30:00+00:00',
    EndDateTimeUtc: '2027-03-29T00:15:00+00:00',
  };

  it.each([
    ['New York, by the device', 'America/New_York', '', '28/03/2027', '19:30 - 20:15', 'Heute 19:30'],
    ['Auckland, by the device', 'Pacific/Auckland', '', '29/03/2027', '12:30 - 13:15', 'Heute 12:30'],
    ['New York, by the event', 'America/New_York', 'EventTimeZone', '29/03/2027', '0:30 - 1:15', 'Morgen 0:30'],
    ['Auckland, by the event', 'Pacific/Auckland', 'EventTimeZone', '29/03/2027', '0:30 - 1:15', 'Morgen 0:30'],
  ])('is read in %s', (_, device, PreferredTimezone, date, times, fancy) => {
    deviceIn(device);
    // With the hour that the server is ahead, now is 11:30 UTC: 00:30 on the 29th in Auckland, but
    // still the 28th in London and New York. That is why the same start is "Heute" by Auckland's
    // clocks and "Morgen" by the event's.
    vi.setSystemTime('2027-03-28T10:30:00Z'); // an hour late: in Auckland the next day has begun
    open(
      {
        EventTimeZoneId: '(UTC+00:00) Dublin, Edinburgh, Lisbon, London',
        EventTimeZoneMilliseconds: 0, // as it was when the event was configured, in winter
        DateFormat: 'European',
        TimeFormat: 'Military',
      },
      { PreferredTimezone, ServerTimeDiff: 3600 },
    );
    for (const item of [record, withInstants]) {
      expect([EventDates.getAgendaDate(item), EventDates.getAgendaTimes(item)]).toEqual([date, times]);
      // A converted date is already the attendee's, so formatting it must not move it by a day
      // again.
      const converted = EventDates.attendeeTimesOf(item).DateString;
      if (converted) expect(EventDates.getFormattedDateString(converted)).toBe(date);
    }
    expect(EventDates.getFancyFormattedDateString(withInstants.StartDateTimeUtc)).toBe(fancy);
    // The way back: "28/03/2027" and "19:30" are joined to "2027-03-28T19:30" and must lead to the
    // instant they came from. The padding turns "0:30" into "00:30", as the form requires.
    expect(
      DateHelper.instantShownAs(`${date.split('/').reverse().join('-')}T${times.split(' ')[0]?.padStart(5, '0')}`),
    ).toBe(Date.parse(withInstants.StartDateTimeUtc));
  });
});

describe('agenda times', () => {
  const item = {
    StartDateTimeUtc: '2024-05-01T23:30:00+00:00',
    EndDateTimeUtc: '2024-05-02T00:30:00+00:00',
    Date: '2024-05-02T00:00:00+00:00',
    DateString: 'Thursday, May 2, 2024',
    StartTime: '0930',
    EndTime: '1030',
  };
  // The date comes first, then the start and, if there is one, the end. Tests pick the parts by
  // that position.
  const texts = (agendaItem: EventDates.AgendaTimes) => [
    EventDates.getAgendaDate(agendaItem),
    ...EventDates.getAgendaTimes(agendaItem).split(' - '),
  ];

  it("are the event's own texts or the device's time", () => {
    deviceIn('America/New_York');
    open({});
    expect(texts(item)).toEqual(['Thursday, May 2, 2024', '9:30am', '10:30am']);
    open({}, {});
    expect(texts(item)).toEqual(['Wednesday, May 1, 2024', '7:30pm', '8:30pm']);
    // The start of a scheduled meeting takes precedence over the item's own: midnight UTC is
    // 8:00pm in New York.
    expect(texts({ ...item, ScheduledMeetingStartDateTimeUtc: '2024-05-02T00:00:00Z' })[1]).toBe('8:00pm');
    // Bookings keep the times written for the event, even for an attendee who reads the device's
    // time. A hotel booking shows its start alone.
    expect(texts({ ...item, AgendaType: 'TravelBooking' }).slice(1)).toEqual(['9:30am', '10:30am']);
    expect(texts({ ...item, AgendaType: 'HotelBooking' }).slice(1)).toEqual(['9:30am']);
  });

  it('keep a day that has no time, also west of Greenwich', () => {
    deviceIn('America/New_York');
    open({}, {});
    // Midnight UTC on May 2 is 8:00pm on May 1 in New York. With no time given, the value is a
    // calendar day and must not be converted.
    expect(EventDates.getAgendaDate({ Date: item.Date })).toBe('Thursday, May 2, 2024');
  });
});
