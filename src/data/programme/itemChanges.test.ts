/*
 * Checks how an organiser's message is merged into one agenda item. A table of cases lays
 * overrides over one base session, passes the result and a message to `updateAgendaDetailsRecord`,
 * and compares the members that the case names. The event's time zone has to be configured first,
 * because a new start also yields a new `Date`.
 */
import { beforeAll, expect, it } from 'vitest';
import { setAppConfiguration } from '../../core/app';
import type { MobileAppConfiguration } from '../../core/records';
import type { Agenda } from '../records/agenda';
import { updateAgendaDetailsRecord } from './itemChanges';

beforeAll(() => {
  // Ten hours ahead of UTC, so a start at 22:00 UTC on 14 May is 08:00 on 15 May here, and `Date`
  // has to move to the 15th.
  const MobileAppPreferences = { EventTimeZoneId: '(UTC+10:00) Brisbane' };
  setAppConfiguration({ MobileAppPreferences } as unknown as MobileAppConfiguration);
});

const session: Agenda = {
  Id: 'a',
  AgendaType: 'Session',
  Name: 'Roots',
  Date: '2026-05-14T00:00:00+00:00',
  StartDateTimeUtc: '2026-05-14T06:00:00+00:00',
  VideoId: 'video',
  Details: 'Long',
};

// Each row holds a title, overrides of the session, the message and the expected members. In the
// rows with a wrong time, the valid new start is dropped as well, while `Name` still changes.
it.each<[string, Partial<Agenda>, object, Partial<Agenda>]>([
  ['what is new', {}, { Name: 'Leaves', VideoId: 'other' }, { Name: 'Leaves', VideoId: 'other' }],
  ['that there is no video any more', {}, { Name: 'Roots' }, { VideoId: null }],
  ['no times: they stay', {}, {}, { Name: 'Roots', StartDateTimeUtc: session.StartDateTimeUtc, Date: session.Date }],
  [
    'another day, by the event’s calendar',
    {},
    { StartDateTimeUtc: '2026-05-14T22:00:00+00:00' },
    { Date: '2026-05-15T00:00:00+00:00' },
  ],
  [
    'a later start, for the speakers too',
    { StartTime: '1600', SessionSpeakers: [{ Id: 's', StartTime: '1615', EndTime: '1630' }] },
    { StartTime: '1700', StartDateTimeUtc: '2026-05-14T07:00:00+00:00' },
    { SessionSpeakers: [{ Id: 's', StartTime: '1715', EndTime: '1730' }] },
  ],
  ['what sessions alone have', { AgendaType: 'Heading' }, { VideoId: 'other', ShowTimes: true }, { VideoId: 'video' }],
  ...[
    { StartTime: 1700 },
    { EndTime: 'soon' },
    { EndDateTimeUtc: '2026-13-45T' },
    { EventTimeZoneEndDate: 1e20 },
    { DateString: {} },
  ].map((wrong): [string, Partial<Agenda>, object, Partial<Agenda>] => [
    `no times with ${JSON.stringify(wrong)} among them`,
    {},
    { Name: 'Leaves', StartDateTimeUtc: '2026-05-15T07:00:00+00:00', ...wrong },
    { Name: 'Leaves', StartDateTimeUtc: session.StartDateTimeUtc, Date: session.Date },
  ]),
  [
    'nothing by the wrong types',
    { Translations: [] },
    { Name: {}, VideoId: [], Translations: [null] },
    { Name: 'Roots', VideoId: 'video', Translations: [] },
  ],
  ['what an item keeps to itself', {}, { Details: 'Short' }, { Details: 'Long' }],
])('a message tells %s', (_, item, message, expected) => {
  // Members that a row doesn't name go unchecked: a message without `VideoId` sets it to null in a
  // session, even where the row is about times.
  expect(updateAgendaDetailsRecord({ ...session, ...item }, { ItemId: 'a', ...message })).toMatchObject(expected);
});
