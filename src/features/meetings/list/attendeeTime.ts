import { getContactTimeZone, toLocalMomentDateFormat, toLocalTimeWithFormat } from '../../../core/time/DateHelper';
import { getFormattedLocalDateString } from '../../../core/time/EventDates';
import type { Meeting } from '../../../data/records/meetings';

/**
 * The meetings with their days and times as this attendee reads them. The records themselves keep the event's. The
 * people of a stand have hundreds, which share a few dozen slots: each slot is converted once.
 */
export function inAttendeeTime(meetings: readonly Meeting[]) {
  if (getContactTimeZone() !== '') return meetings;
  const slots = new Map<string, Partial<Meeting>>();
  return meetings.map((meeting) => {
    const slot = `${meeting.StartDateTimeUtc} ${meeting.EndDateTimeUtc}`;
    const times = slots.get(slot) ?? timesOf(meeting);
    slots.set(slot, times);
    return { ...meeting, ...times };
  });
}

function timesOf({ StartDateTimeUtc, EndDateTimeUtc }: Meeting): Partial<Meeting> {
  if (!StartDateTimeUtc) return {};
  return {
    Date: toLocalMomentDateFormat(StartDateTimeUtc),
    DateString: getFormattedLocalDateString(StartDateTimeUtc),
    StartTime: toLocalTimeWithFormat(StartDateTimeUtc, 'HHmm'),
    ...(EndDateTimeUtc && { EndTime: toLocalTimeWithFormat(EndDateTimeUtc, 'HHmm') }),
  };
}
