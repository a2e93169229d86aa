import { getContactTimeZone } from '../../core/time/DateHelper';
import { getFormattedDateString, getFormattedLocalDateString } from '../../core/time/EventDates';
import type { DateText, EpochMs } from '../records/record';

interface Dated {
  DateString?: DateText | null;
  EventTimeZoneStartDate?: EpochMs | null;
}

/** The day, as the event writes it. */
export const eventDay = ({ DateString }: Dated) => (DateString ? getFormattedDateString(DateString) : '');

/** The day on the attendee's own calendar, for those who follow the device's zone. */
export function attendeeDay(record: Dated) {
  const start = record.EventTimeZoneStartDate;
  return start && getContactTimeZone() === '' ? getFormattedLocalDateString(new Date(start)) : eventDay(record);
}

/** The first character of a name, as it stands. */
export function initialOf(name: string | null | undefined) {
  const [initial = ''] = name ?? '';
  return initial;
}
