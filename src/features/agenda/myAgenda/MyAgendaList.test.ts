/*
 * Tests how the own agenda is put together and read: its days and times in the attendee's zone,
 * the place where it opens, the merging with starred items, and the kinds it takes. Most cases
 * build small records, run them through MyAgendaList or withFavorites, and compare the resulting
 * Ids as one line of text. The time cases replace the zone, the clock or the app configuration
 * first, because the code under test reads these from global state.
 */
import { signal } from '@preact/signals';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../../../core/app';
import type { MobileAppConfiguration } from '../../../core/records';
import { changeEntry } from '../../../data/programme/itemChanges';
import type { Agenda } from '../../../data/records/agenda';
import type { MyAgenda } from '../../../data/records/myAgenda';
import { inAttendeeTime } from './attendeeTime';
import { canShowAgendaType } from './kinds';
import { MyAgendaList } from './MyAgendaList';
import { withFavorites } from './withFavorites';

// The clock and the TZ variable are shared by all tests here, so a replaced one would shift the
// times of those that follow.
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllEnvs();
});

describe('the days of the list', () => {
  /** As the platform writes it for an event in Copenhagen, two hours ahead of UTC. */
  const entry = (Id: string, day: number, StartTime: string, more: Partial<MyAgenda> = {}): MyAgenda => {
    // Months count from 0, so 4 is May. An hour below 0 is carried into the day before: '0130' on
    // day 3 gives hour -1, which becomes 2 May, 23:30 UTC.
    const start = Date.UTC(2024, 4, day, Number(StartTime.slice(0, 2)) - 2, Number(StartTime.slice(2)));
    const StartDateTimeUtc = new Date(start).toISOString();
    // The day is written behind a fixed 0, so only days 1 to 9 make a valid date. What is passed
    // in `more` comes last and replaces the defaults.
    return { Id, Date: `2024-05-0${day}T00:00:00+00:00`, StartTime, StartDateTimeUtc, ...more };
  };
  // Each entry stands for one rule. The hotel keeps its own time although it has an instant,
  // 'moved' follows its scheduled start instead of its first one, and 'pause' has no instant at
  // all, so it stays at 12:00 on Friday in every zone.
  const entries = [
    entry('breakfast', 3, '0800'),
    entry('party', 3, '0130', { AgendaType: 'Function' }),
    entry('hotel', 2, '0030', { AgendaType: 'HotelBooking' }),
    entry('opening', 2, '0900'),
    entry('moved', 2, '1000', { ScheduledMeetingStartDateTimeUtc: '2024-05-03T15:00:00Z' }),
    { Id: 'pause', Date: '2024-05-03T00:00:00+00:00', StartTime: '1200', AgendaType: 'Break' },
  ];

  // Headings look like 'Friday, May 3, 2024', so the part before the first comma is the weekday.
  // The order of days and of entries within them is part of the result.
  function shown(records: MyAgenda[]) {
    return new MyAgendaList(signal(records)).groups.value
      .map(({ heading, items }) => `${heading.split(',')[0]}: ${items.map(({ Id }) => Id).join(' ')}`)
      .join(', ');
  }

  // The party starts on 2 May at 23:30 UTC: 19:30 on Thursday in New York, but 08:30 on Friday in
  // Tokyo. 'moved' starts on 3 May at 15:00 UTC, which is midnight in Tokyo and so opens Saturday
  // there. With the event's zone preferred, the device's zone has no effect and 'moved' stays on
  // Thursday.
  it.each([
    ['the device’s zone', 'America/New_York', '', 'Thursday: hotel opening party, Friday: breakfast moved pause'],
    ['the device’s zone', 'Asia/Tokyo', '', 'Thursday: hotel opening, Friday: party pause breakfast, Saturday: moved'],
    ['the event’s zone', 'Asia/Tokyo', 'EventTimeZone', 'Thursday: hotel opening moved, Friday: party breakfast pause'],
  ])('are those of %s: %s', (_, device, PreferredTimezone, days) => {
    vi.stubEnv('TZ', device);
    const configuration = { MobileAppPreferences: {}, UserDetails: { PreferredTimezone } };
    setAppConfiguration(configuration as unknown as MobileAppConfiguration);
    expect(shown(entries)).toBe(days);
  });

  // Lunch is at 12:00 in Copenhagen, 10:00 UTC, and so comes next at 08:00 UTC. The late clock
  // shows 07:00 UTC, when the opening would be on; the 3600 seconds added to it give 08:00 and
  // lead to lunch as well. In the evening the next entry is the first of Friday, so its heading is
  // wanted instead of the entry.
  it.each([
    ['during a session', '2024-05-02T07:10Z', 0, 'opening'],
    ['in a break', '2024-05-02T08:00Z', 0, 'lunch'],
    ['in a break, with a clock that is an hour late', '2024-05-02T07:00Z', 3600, 'lunch'],
    ['in the evening', '2024-05-02T20:00Z', 0, 'heading Friday, May 3, 2024'],
    ['when all is over', '2024-05-04T08:00Z', 0, null],
  ])('open where the attendee goes on: %s', (_, now, ServerTimeDiff, expected) => {
    vi.useFakeTimers({ now: new Date(now) });
    vi.stubEnv('TZ', 'Europe/Copenhagen');
    setAppConfiguration({
      MobileAppPreferences: {},
      UserDetails: { ServerTimeDiff },
    } as unknown as MobileAppConfiguration);
    // The opening lasts from 07:00 to 07:45 UTC. It alone gets both ends, so the other entries
    // can't count as on now and are found by their start only.
    const [start, end] = ['2024-05-02T07:00Z', '2024-05-02T07:45Z'].map(Date.parse);
    const opening = entry('opening', 2, '0900', { EventTimeZoneStartDate: start, EventTimeZoneEndDate: end });
    const list = new MyAgendaList(
      signal([entry('train', 2, '0600'), opening, entry('lunch', 2, '1200'), entry('run', 3, '0700')]),
    );
    // When nothing is on or to come, autoScroll finds no key and asks for no position, which
    // leaves `wanted` at null.
    list.autoScroll();
    expect(list.position.wanted.value).toBe(expected);
  });

  it('give no end to what has none', () => {
    vi.stubEnv('TZ', 'America/New_York');
    setAppConfiguration({ MobileAppPreferences: {}, UserDetails: {} } as unknown as MobileAppConfiguration);
    // 19:00 in Copenhagen is 17:00 UTC and 13:00 in New York. The missing end has to stay missing
    // and not turn into some computed time.
    expect(inAttendeeTime(entry('party', 3, '1900'))).toMatchObject({ StartTime: '1300', EndTime: undefined });
  });

  it('have starred items at their time, though the platform numbers only its own', () => {
    // The starred items carry no Sort, so the order 0700, 0900, 1200, 1900 can only come from the
    // times.
    const own = [entry('opening', 2, '0900', { Sort: 1 }), entry('party', 2, '1900', { Sort: 2 })];
    const starred = [entry('run', 2, '0700'), entry('lunch', 2, '1200')];
    expect(shown(withFavorites(own, starred, undefined))).toBe('Thursday: run opening lunch party');
  });
});

describe('starred items in the own agenda', () => {
  const starred = (Id: string, AgendaType = 'Session'): Agenda => ({ Id, AgendaItemId: Id, AgendaType });
  // 'A' is matched by the star 'a', so case doesn't count. 'talk' is matched by its session 'b' or
  // by its talk's item 'c'. 'unstarred' has AddToMyAgenda set but no star in any case below, so it
  // has to drop out, while the other two stay even without a star.
  const held: MyAgenda[] = [
    { Id: 'entry', AgendaItemId: 'A' },
    { Id: 'talk', AgendaItemId: 'b', PresentationDetails: { Id: 'paper', AgendaItemId: 'c' } },
    { Id: 'unstarred', AgendaItemId: 'unstarred', AddToMyAgenda: true },
  ];

  it.each([
    ['join it, and go with their star', [starred('new')], undefined, 'entry talk new'],
    ['stand there once', [starred('a'), starred('b'), starred('c')], undefined, 'entry talk'],
    ['keep to the kinds that it shows', [starred('d'), starred('e', 'Function')], ['Functions'], 'entry talk e'],
  ])('%s', (_, favorites, show, ids) => {
    const entries = withFavorites(held, favorites, show);
    expect(entries.map(({ Id }) => Id).join(' ')).toBe(ids);
    // A second pass over the result must change nothing; otherwise an entry that joined once would
    // be doubled or lost the next time.
    expect(withFavorites(entries, favorites, show)).toEqual(entries);
  });
});

// The session moves from 0900 to 1000, so the talk within it moves by the same hour, from 0930 to
// 1030. An end of null stays null.
it('moves a marked talk along with its session', () => {
  const PresentationDetails = { Id: 'paper', StartTime: '0930', EndTime: null };
  const entry: MyAgenda = { Id: 'entry', AgendaItemId: 'item', StartTime: '0900', PresentationDetails };
  const message = { ItemId: 'item', StartTime: '1000', StartDateTimeUtc: '2024-05-02T08:00:00Z' };
  expect(changeEntry(entry, message).PresentationDetails).toEqual({ Id: 'paper', StartTime: '1030', EndTime: null });
});

// Groups stand for several kinds: HotelCheckout falls under Accommodation and not under Travel. An
// empty list takes no kind, while a missing one takes every kind tried here.
it.each([
  [['Accommodation'], 'HotelCheckout', true],
  [['Travel'], 'HotelCheckout', false],
  [['Heading'], 'Heading', true],
  [[], 'Heading', false],
  [undefined, 'Heading', true],
])('an own agenda that shows %j takes a starred %s: %s', (shown, type, answer) => {
  expect(canShowAgendaType(shown, type)).toBe(answer);
});
