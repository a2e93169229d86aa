/*
 * Checks the order and numbering of the entries that `entriesOf` makes, and the lock that `lockOf`
 * gives a component for an attendee. Both work on small records made by the helpers below, where a
 * component's id is its type in lower case.
 */
import { describe, expect, it } from 'vitest';
import type { MobileAppComponent, MobileAppConfiguration, UserDetails } from '../../core/records';
import { entriesOf } from './entries';
import { lockOf } from './locks';

/**
 * Without `VisibleComponentIds` unless a test adds them, so a plain `attendee()` has been allowed
 * no component by id.
 */
const attendee = (more: Partial<UserDetails> = {}): UserDetails => ({ Id: 'me', SessionId: 's', ...more });
const component = (Type: string, more: Partial<MobileAppComponent> = {}): MobileAppComponent => ({
  Id: Type.toLowerCase(),
  Type,
  Heading: Type,
  ...more,
});

/**
 * Its components require no login, so only the style, the types and the sign-in vary between the
 * rows.
 */
function event(NavigationOption: string, types: string[], signedIn: boolean): MobileAppConfiguration {
  return {
    WebApiUri: '',
    TenantAlias: '',
    UserDetails: signedIn ? attendee() : null,
    MobileAppPreferences: { EventId: '', ApplicationName: '', NavigationOption },
    MobileAppComponents: types.map((type) => component(type)),
  };
}

describe('the order of the cards', () => {
  const built = ['Agenda', 'Speakers', 'News'];

  // Numbering starts at 1 for `DesktopIcons` and `List`, and at 0 for the others, an unknown style
  // included. Types that are not built, such as Chat, are left out without a gap in the numbers. A
  // login or logout button comes last, unless the tabs already hold the component that does the
  // same: LogIn spares the login button when signed out, LogOut doesn't. `toString` is a name that
  // every plain object inherits, and must not pass for a known type.
  it.each([
    ['DesktopIcons', false, 'Agenda Advertising Chat Speakers', '1 compx-agenda, 2 compx-speakers, 3 loginButton'],
    ['SideBar', false, 'Agenda Messages Speakers', '0 compx-agenda, 1 compx-speakers, 2 loginButton'],
    ['List', true, 'LogIn Agenda', '1 compx-agenda, 2 logoutButton'],
    ['BottomNavigation', false, 'LogIn Agenda', '0 compx-login, 1 compx-agenda'],
    ['BottomNavigation', false, 'LogOut Agenda', '0 compx-logout, 1 compx-agenda, 2 loginButton'],
    ['BottomNavigation', true, 'Agenda LogOut News', '0 compx-agenda, 1 compx-logout, 2 compx-news'],
    ['Unheard of', true, 'toString Agenda', '0 compx-agenda, 1 logoutButton'],
  ])('%s, signed in %s: %s', (style, signedIn, types, order) => {
    const entries = entriesOf(event(style, types.split(' '), signedIn), (type) => built.includes(type));
    expect(entries.map(({ position, id }) => `${position} ${id}`).join(', ')).toBe(order);
  });
});

describe('locks', () => {
  // `Visibility` comes as one string or as a list; these three cover both forms.
  const checkIn = component('AutoEventCheckIn', { RequiresLogin: true, Visibility: 'All' });
  const forAll = component('Agenda', { RequiresLogin: true, Visibility: ['Speakers', 'All'] });
  const forSome = component('Agenda', { RequiresLogin: true, Visibility: 'Speakers' });
  // These must equal the ids that `component` derives from the types, hence the lower case.
  const allowed = { VisibleComponentIds: ['agenda', 'autoeventcheckin'] };

  // Signed out, a component that requires login is locked, whoever it is for. Signed in but not
  // allowed, it is hidden, unless its visibility includes `All`, which leaves it locked. A
  // finished check-in hides only the check-in component that requires login.
  it.each<[string, MobileAppComponent, UserDetails | null, string]>([
    ['a public component', component('Agenda'), null, 'open'],
    ['signed out, whoever it is for', forSome, null, 'locked'],
    ['signed in and allowed', forSome, attendee(allowed), 'open'],
    ['signed in, for others', forSome, attendee(), 'hidden'],
    ['signed in, for others but seen by all', forAll, attendee(), 'locked'],
    ['check-in ahead', checkIn, attendee(allowed), 'open'],
    ['check-in done', checkIn, attendee({ ...allowed, CheckInDate: '2026-05-01' }), 'hidden'],
    [
      'check-in done, public',
      component('AutoEventCheckIn'),
      attendee({ ...allowed, CheckInDate: '2026-05-01' }),
      'open',
    ],
  ])('%s', (_, locked, who, lock) => {
    expect(lockOf(locked, who)).toBe(lock);
  });
});
