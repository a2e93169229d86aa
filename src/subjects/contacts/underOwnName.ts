import { shownAttendeeList } from '../../data/attendeeList';
import type { Person } from '../../data/records/people';
import { asShown, initialsOf } from '../people/appearance';
import { toContact } from './contacts';

/**
 * For what attendees write to each other: a row can claim any name, but no other contact id than its writer's. Where the
 * event's list knows that, the name and the picture come from there. Others, such as staff, keep those of the row.
 * Components that call this follow the list.
 */
export function underOwnName(claimed: Person): Person {
  const listed = shownAttendeeList().get(claimed.Id ?? '');
  if (!listed) return claimed;
  const known = asShown(toContact(listed));
  const { FirstName, LastName, Photo } = known;
  return { ...claimed, FirstName, LastName, Photo, Initials: initialsOf(known) };
}
