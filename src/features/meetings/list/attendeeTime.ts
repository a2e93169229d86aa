import { readsDeviceTime } from '../../../core/time/DateHelper';
import { attendeeTimesBySlot } from '../../../core/time/EventDates';
import type { Meeting } from '../../../data/records/meetings';

/** The meetings with their days and times as this attendee reads them. The records themselves keep the event's. */
export function inAttendeeTime(meetings: readonly Meeting[]) {
  if (!readsDeviceTime()) return meetings;
  const timesOf = attendeeTimesBySlot();
  return meetings.map((meeting) => ({ ...meeting, ...timesOf(meeting) }));
}
