/*
 * Makes the headings under which lists are grouped: a day, or the first character of a name. Days
 * are compared as formatted texts, so both sides must use START_DAY; the two computed days are
 * shared by all records.
 */
import { computed } from '@preact/signals';
import { getMessage } from '../../core/app';
import { getFormattedLocalDateString } from '../../core/time/EventDates';
import { nowInSteps } from '../../core/time/now';
import { DAY_MS } from '../../core/time/wallClock';
import type { UtcText } from '../records/record';

const START_DAY = 'dddd MMM D';

const daysFromNow = (days: number) =>
  computed(() => getFormattedLocalDateString(new Date(nowInSteps() + days * DAY_MS), START_DAY));
const today = daysFromNow(0);
const tomorrow = daysFromNow(1);

/** The attendee's day on which it begins. */
export function startDay({ StartDateTimeUtc }: { StartDateTimeUtc: UtcText }) {
  const day = getFormattedLocalDateString(StartDateTimeUtc, START_DAY);
  if (day === today.value) return getMessage('Today', 'Today');
  return day === tomorrow.value ? getMessage('Tomorrow', 'Tomorrow') : day;
}

/** The first character of a name, as it stands. */
export function initialOf(name: string | null | undefined) {
  // Destructuring takes a whole code point, so a surrogate pair isn't cut in half; an empty or
  // missing name gives ''.
  const [initial = ''] = name ?? '';
  return initial;
}
