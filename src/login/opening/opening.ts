import type { MobileAppConfiguration, MobileAppPreferences } from '../../core/records';

/** The organiser's word on whether the app may open. After the closing time it is closed in any case. */
export function availability(preferences: MobileAppPreferences, now: number): 'open' | 'closed' | 'notYetOpen' {
  const {
    OnlineAvailabilityPreference: preference,
    EventTimeZoneAvailableFromDate: from,
    EventTimeZoneAvailableToDate: to,
  } = preferences;
  if (preference === 'Closed' || (to && now > to)) return 'closed';
  if (preference === 'LiveBetweenDates' && from && now < from) return 'notYetOpen';
  return 'open';
}

/** Where everything needs a sign-in, the form alone takes the place of the main view. */
export function firstView({ MobileAppComponents, UserDetails }: MobileAppConfiguration): 'main' | 'loginview' {
  if (UserDetails) return 'main';
  const content = MobileAppComponents.filter(({ Type }) => Type !== 'LogIn' && Type !== 'LogOut');
  return content.some(({ RequiresLogin }) => !RequiresLogin) ? 'main' : 'loginview';
}
