import { getEventOffset } from '../../../core/Helper';
import { getContactTimeZone, toLocalTime } from '../../../core/time/DateHelper';
import { getFormattedDateString, getFormattedLocalDateString, getFormattedTime } from '../../../core/time/EventDates';
import type { SpeakerPresentation } from '../../../data/records/people';

/** The day and the times of a presentation, both in the zone in which this attendee sees the event. */
export function timesOf({ Date: date, DateString, StartTime, EndTime }: SpeakerPresentation) {
  const start = getContactTimeZone() === '' ? momentOf(date, StartTime) : null;
  if (start) {
    return {
      day: getFormattedLocalDateString(start),
      times: range(toLocalTime(start), toLocalTime(momentOf(date, EndTime))),
    };
  }
  return {
    day: DateString ? getFormattedDateString(DateString) : '',
    times: range(getFormattedTime(StartTime), getFormattedTime(EndTime)),
  };
}

const range = (...times: string[]) => times.filter(Boolean).join(' - ');

/** Presentations come with the event's own day and clock only. */
function momentOf(date: string | null | undefined, time: string | null | undefined) {
  if (!date || !time) return null;
  try {
    const onClock = Temporal.PlainDateTime.from(`${date.slice(0, 10)}T${time.slice(0, 2)}:${time.slice(2, 4)}`);
    return new Date(onClock.toZonedDateTime(getEventOffset()).epochMilliseconds);
  } catch {
    return null; // no date: the event's own words are shown
  }
}
