import { getContactTimeZone, toLocalMomentDateFormat, toLocalTimeWithFormat } from '../../../core/time/DateHelper';
import { getFormattedLocalDateString } from '../../../core/time/EventDates';
import type { Meeting } from '../../../data/records/meetings';

/** The meeting with its day and times as this attendee reads them. The records themselves keep the event's. */
export function inAttendeeTime(meeting: Meeting): Meeting {
  const { StartDateTimeUtc, EndDateTimeUtc, EndTime } = meeting;
  if (getContactTimeZone() !== '' || !StartDateTimeUtc) return meeting;
  return {
    ...meeting,
    Date: toLocalMomentDateFormat(StartDateTimeUtc),
    DateString: getFormattedLocalDateString(StartDateTimeUtc),
    StartTime: toLocalTimeWithFormat(StartDateTimeUtc, 'HHmm'),
    EndTime: EndDateTimeUtc ? toLocalTimeWithFormat(EndDateTimeUtc, 'HHmm') : EndTime,
  };
}
