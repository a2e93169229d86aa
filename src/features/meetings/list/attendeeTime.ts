import { readsDeviceTime } from '../../../core/time/DateHelper';
import { attendeeTimesOf } from '../../../core/time/EventDates';
import type { Meeting } from '../../../data/records/meetings';

/**
 * The meetings with their days and times as this attendee reads them. The records themselves keep the event's. The
 * people of a stand have hundreds, which share a few dozen slots: each slot is converted once.
 */
export function inAttendeeTime(meetings: readonly Meeting[]) {
  if (!readsDeviceTime()) return meetings;
  const slots = new Map<string, Partial<Meeting>>();
  return meetings.map((meeting) => {
    const { Date: day, StartTime, EndTime, StartDateTimeUtc, EndDateTimeUtc } = meeting;
    const slot = [day, StartTime, EndTime, StartDateTimeUtc, EndDateTimeUtc].join(' ');
    const times = slots.get(slot) ?? attendeeTimesOf(meeting);
    slots.set(slot, times);
    return { ...meeting, ...times };
  });
}
