import { shownAttendeeList } from '../../data/attendeeList';
import type { Person } from '../../data/records/people';
import { initialOf } from '../../data/stores/headings';
import { asShown, initialsOf, nameOf } from '../people/appearance';
import { toContact } from './contacts';

/**
 * For what attendees write to each other: a row can claim any name, but no other contact id than its writer's. Where the
 * event's list knows that, it says who they are. Others, such as staff, keep what the row says. Components that call this
 * follow the list.
 */
export function underOwnName(claimed: Person): Person {
  const listed = shownAttendeeList().get(claimed.Id ?? '');
  if (!listed) return claimed;
  const known = asShown(toContact(listed));
  const short = { ...known, LastName: initialOf(known.LastName) };
  // The list learns late of those who want to show less of themselves. What their rows keep back stays back.
  const { FirstName, LastName } = nameOf(claimed) === nameOf(short) ? short : known;
  return {
    ...claimed,
    FirstName,
    LastName,
    Initials: initialsOf(known),
    Photo: claimed.Photo && known.Photo,
    Position: claimed.Position && (known.Position || claimed.Position),
    Organization: claimed.Organization && (known.Organization || claimed.Organization),
  };
}
