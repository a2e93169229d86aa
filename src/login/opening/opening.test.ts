/*
 * Checks two decisions made at the start: whether an event is open at a given moment, and which
 * view comes first. Both are tables of plain values, with the time passed in, so no clock has to
 * be faked.
 */
import { expect, it } from 'vitest';
import type { MobileAppConfiguration, MobileAppPreferences } from '../../core/records';
import { availability, firstView } from './opening';

/**
 * Months count from zero here, so 5 is June. The two times below lie one millisecond to either
 * side.
 */
const NOON = Date.UTC(2026, 5, 1, 12);
const EARLIER = NOON - 1;
const LATER = NOON + 1;

// The start date counts only for LiveBetweenDates, but a past end date closes an Always event too,
// and it outweighs a start still to come.
it.each([
  ['Always', null, null, 'open'],
  ['Closed', null, LATER, 'closed'],
  ['Always', null, EARLIER, 'closed'],
  ['Always', LATER, null, 'open'],
  ['LiveBetweenDates', LATER, null, 'notYetOpen'],
  ['LiveBetweenDates', EARLIER, LATER, 'open'],
  ['LiveBetweenDates', LATER, EARLIER, 'closed'],
])('an event that is "%s", from %s to %s, is %s', (preference, from, to, state) => {
  const preferences = {
    OnlineAvailabilityPreference: preference,
    EventTimeZoneAvailableFromDate: from,
    EventTimeZoneAvailableToDate: to,
  } as MobileAppPreferences;
  expect(availability(preferences, NOON)).toBe(state);
});

// A star marks a component that requires a login. Signed out, such a component leads to the login
// view only if a LogIn component is there as well.
it.each([
  ['signed out', ['LogIn', 'LogOut', 'Agenda*'], null, 'loginview'],
  ['signed out', ['Agenda*', 'News'], null, 'main'],
  ['signed in', ['Agenda*'], { Id: 'me', SessionId: 's' }, 'main'],
])('%s with %j: %s', (_, types, UserDetails, view) => {
  // 'Agenda*' becomes the type Agenda with RequiresLogin true, while its Id keeps the star.
  const MobileAppComponents = types.map((type) => ({
    Id: type,
    Heading: type,
    Type: type.replace('*', ''),
    RequiresLogin: type.endsWith('*'),
  }));
  expect(firstView({ MobileAppComponents, UserDetails } as MobileAppConfiguration)).toBe(view);
});
