import { readsDeviceTime } from '../../core/time/DateHelper';
import { attendeeTimesOf } from '../../core/time/EventDates';
import { moveSlots } from '../../data/programme/speakerSlots';
import type { Agenda } from '../../data/records/agenda';

/**
 * The item with its day and times as this attendee reads them. The records themselves keep the event's times, so
 * that what the organiser changes later is converted like everything else.
 */
export const itemInAttendeeTime = (item: Agenda) => withTimes(item, attendeeTimesOf(item));

/** Hundreds of items share a few dozen time slots, and each slot is converted once. */
export function itemsInAttendeeTime(items: readonly Agenda[]) {
  if (!readsDeviceTime()) return items;
  const slots = new Map<string, Times>();
  return items.map((item) => {
    const { Date: day, StartTime, EndTime, StartDateTimeUtc, EndDateTimeUtc } = item;
    const slot = [day, StartTime, EndTime, StartDateTimeUtc, EndDateTimeUtc].join(' ');
    const times = slots.get(slot) ?? attendeeTimesOf(item);
    slots.set(slot, times);
    return withTimes(item, times);
  });
}

type Times = ReturnType<typeof attendeeTimesOf>;

const withTimes = (item: Agenda, times: Times): Agenda => ({
  ...item,
  ...times,
  SessionSpeakers: moveSlots(item.SessionSpeakers, item.StartTime, times.StartTime),
});
