import type { MobileAppComponent, UserDetails } from '../../core/records';

export type Lock = 'open' | 'locked' | 'hidden';

/** How a component's entry is drawn for this attendee. Whether it opens is the login guard's decision. */
export function lockOf(component: MobileAppComponent, attendee: UserDetails | null): Lock {
  if (!component.RequiresLogin) return 'open';
  if (!attendee) return 'locked';
  if (component.Type === 'AutoEventCheckIn' && attendee.CheckInDate) return 'hidden';
  if (attendee.VisibleComponentIds?.includes(component.Id)) return 'open';
  return component.Visibility?.includes('All') ? 'locked' : 'hidden';
}
