import { getFormattedDateString } from '../../../core/time/EventDates';
import { getCurrentEventTime } from '../../../core/time/eventTime';
import { deviceClock, formatClock } from '../../../core/time/wallClock';
import type { Agenda } from '../../../data/records/agenda';

/** A day as "YYYY-MM-DD"; the empty text stands for all days. */
export type Day = string;

const ISO_DAY_LENGTH = 10;

export const dayOf = ({ Date: day }: Agenda): Day => day?.slice(0, ISO_DAY_LENGTH) ?? '';

export const daysOf = (items: readonly Agenda[]): Day[] => [...new Set(items.map(dayOf))].filter(Boolean).sort();

export const todayByEvent = (): Day => formatClock(getCurrentEventTime(), 'YYYY-MM-DD');
export const todayByDevice = (): Day => formatClock(deviceClock(Date.now()), 'YYYY-MM-DD');

/** "Today", "Tomorrow", or the date in the event's form. */
export function dayLabel(day: Day, isDeviceTime: boolean, form: 'long' | 'short' = 'long') {
  const pattern = form === 'long' ? 'dddd MMMM D' : 'ddd MMM D';
  return getFormattedDateString(day, new Date(`${day}T00:00`), pattern, isDeviceTime);
}

interface Choice {
  days: Day[];
  today: Day;
  /** The day chosen before. */
  before: Day;
  /** Whether the attendee can have all days in one list. */
  hasAllDays: boolean;
}

/** The day on which the list opens. */
export function chooseDay({ days, today, before, hasAllDays }: Choice): Day {
  if (days.includes(today)) return today;
  if (!hasAllDays) return days[0] ?? '';
  return days.includes(before) ? before : '';
}
