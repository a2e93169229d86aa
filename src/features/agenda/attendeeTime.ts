import { readsDeviceTime } from '../../core/time/DateHelper';
import { attendeeTimesBySlot, attendeeTimesOf } from '../../core/time/EventDates';
import { moveSlots } from '../../data/programme/speakerSlots';
import type { Agenda } from '../../data/records/agenda';

/**
 * The item with its day and times as this attendee reads them. The records themselves keep the event's times, so
 * that what the organiser changes later is converted like everything else.
 */
export const itemInAttendeeTime = (item: Agenda) => withTimes(item, attendeeTimesOf(item));

export function itemsInAttendeeTime(items: readonly Agenda[]) {
  if (!readsDeviceTime()) return items;
  const timesOf = attendeeTimesBySlot();
  return items.map((item) => withTimes(item, timesOf(item)));
}

const withTimes = (item: Agenda, times: ReturnType<typeof attendeeTimesOf>): Agenda => ({
  ...item,
  ...times,
  SessionSpeakers: moveSlots(item.SessionSpeakers, item.StartTime, times.StartTime),
});
