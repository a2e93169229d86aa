import { getFormattedDateString } from '../../core/time/EventDates';

/** A day as "YYYY-MM-DD"; the empty text stands for all days. */
export type Day = string;

interface Dated {
  Date?: string | null;
}

const ISO_DAY_LENGTH = 10;

export const dayOf = ({ Date: day }: Dated): Day => day?.slice(0, ISO_DAY_LENGTH) ?? '';

export const daysOf = (items: readonly Dated[]): Day[] => [...new Set(items.map(dayOf))].filter(Boolean).sort();

/** "Today", "Tomorrow", or the date in the event's form. */
export function dayLabel(day: Day, form: 'long' | 'short' = 'long') {
  const pattern = form === 'long' ? 'dddd MMMM D' : 'ddd MMM D';
  return getFormattedDateString(day, new Date(`${day}T00:00`), pattern);
}
