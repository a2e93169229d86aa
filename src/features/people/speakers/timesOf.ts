import { toLocalTime } from '../../../core/time/DateHelper';
import {
  getDeviceMoment,
  getFormattedDateString,
  getFormattedLocalDateString,
  getFormattedTime,
} from '../../../core/time/EventDates';
import type { SpeakerPresentation } from '../../../data/records/people';

/** The day and the times of a presentation, both in the zone in which this attendee sees the event. */
export function timesOf({ Date: date, DateString, StartTime, EndTime }: SpeakerPresentation) {
  const start = getDeviceMoment(date, StartTime);
  if (start) {
    return {
      day: getFormattedLocalDateString(start),
      times: range(toLocalTime(start), toLocalTime(getDeviceMoment(date, EndTime))),
    };
  }
  return {
    day: DateString ? getFormattedDateString(DateString) : '',
    times: range(getFormattedTime(StartTime), getFormattedTime(EndTime)),
  };
}

const range = (...times: string[]) => times.filter(Boolean).join(' - ');
