/*
 * Sets the device's zone and the event's offset, then checks the short day, the full day and the
 * times of one document under different attendee settings. The same slot can fall on two different
 * days, depending on whose zone applies.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../../core/app';
import type { MobileAppConfiguration } from '../../core/records';
import { getDate, getShortDate, renderTimeString } from './documentTimes';
import type { TileDocument } from './ResourceGalleryHelper';

// A fixed zone for the device; otherwise the expected texts would depend on the machine that runs
// the tests.
beforeEach(() => void vi.stubEnv('TZ', 'America/New_York'));
afterEach(() => void vi.unstubAllEnvs());

// The event is one hour ahead of UTC, so its 00:30 on March 5 is 23:30 UTC on March 4, which is
// 6:30pm in New York.
it.each([
  ['the event’s time, signed out', null, '00:30:00', ['Mar 5', 'Friday March 5', '12:30am - 1:30am']],
  ['the device’s', {}, '00:30:00', ['Mar 4', 'Thursday March 4', '6:30pm - 7:30pm']],
  ['the event’s, where that is preferred', { PreferredTimezone: 'EventTimeZone' }, '0030', ['Mar 5']],
  ['the event’s day, where nothing says more', {}, null, ['Mar 5', 'Friday March 5', '']],
])('shows a document at %s', (_, UserDetails, StartTime, expected) => {
  const MobileAppPreferences = { EventTimeZoneMilliseconds: 3_600_000 };
  setAppConfiguration({ MobileAppPreferences, UserDetails } as unknown as MobileAppConfiguration);
  const document = { Date: '2021-03-05T00:00:00+00:00', StartTime, EndTime: '01:30:00' } as TileDocument;
  const texts = [getShortDate(document), getDate(document), renderTimeString(document)];
  // A row may expect fewer than three texts; those it leaves out are not compared.
  expect(texts.slice(0, expected.length)).toEqual(expected);
});
