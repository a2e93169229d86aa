import { computed } from '@preact/signals';
import { getMessage } from '../../core/app';
import { getContactTimeZone, toLocalTimeWithFormat } from '../../core/time/DateHelper';
import { getFormattedDateString, getFormattedLocalDateString } from '../../core/time/EventDates';
import { deviceNow } from '../../core/time/now';
import { DAY_MS } from '../../core/time/wallClock';
import type { DateText, EpochMs, UtcText } from '../records/record';

const START_DAY = 'dddd MMM D';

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

const daysFromNow = (days: number) =>
  computed(() => toLocalTimeWithFormat(new Date(deviceNow() + days * DAY_MS), START_DAY));
const today = daysFromNow(0);
const tomorrow = daysFromNow(1);

/** In the zone in which the attendee reads its time. */
export function startDay({ StartDateTimeUtc }: { StartDateTimeUtc: UtcText }) {
  const day = toLocalTimeWithFormat(StartDateTimeUtc, START_DAY);
  if (day === today.value) return getMessage('Today', 'Today');
  return day === tomorrow.value ? getMessage('Tomorrow', 'Tomorrow') : day;
}

/** The first character of a name, as it stands. */
export function initialOf(name: string | null | undefined) {
  const [initial = ''] = name ?? '';
  return initial;
}
