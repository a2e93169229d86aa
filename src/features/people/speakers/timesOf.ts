import { getContactTimeZone, toLocalTime } from '../../../core/time/DateHelper';
import { getFormattedDateString, getFormattedLocalDateString, getFormattedTime } from '../../../core/time/EventDates';
import { getEventOffset } from '../../../core/time/eventTime';
import { instantOn } from '../../../core/time/zones';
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
  const instant = instantOn(getEventOffset, `${date.slice(0, 10)}T${time.slice(0, 2)}:${time.slice(2, 4)}`);
  return Number.isNaN(instant) ? null : new Date(instant); // the event's own words are shown
}
