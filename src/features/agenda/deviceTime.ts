import { getFormattedLocalDateString } from '../../core/time/EventDates';
import { type DateTime, deviceClock, formatClock, instantOf } from '../../core/time/wallClock';
import { moveSlots } from '../../data/programme/speakerSlots';
import type { Agenda } from '../../data/records/agenda';

/**
 * The item with its day and times on the device's clock. The records themselves keep the event's times, so
 * that what the organiser changes later is converted like everything else.
 */
export const inDeviceTime = (item: Agenda) => withTimes(item, deviceTimesOf(item));

/** Hundreds of items share a few dozen time slots, and each slot is converted once. */
export function allInDeviceTime(items: readonly Agenda[]) {
  const slots = new Map<string, DeviceTimes>();
  return items.map((item) => {
    const slot = `${item.StartDateTimeUtc} ${item.EndDateTimeUtc} ${item.Date}`;
    const times = slots.get(slot) ?? deviceTimesOf(item);
    slots.set(slot, times);
    return withTimes(item, times);
  });
}

type DeviceTimes = ReturnType<typeof deviceTimesOf>;

function deviceTimesOf(item: Agenda) {
  const start = item.StartDateTimeUtc ?? item.Date;
  return {
    Date: write(start, 'YYYY-MM-DD[T00:00:00+00:00]'),
    DateString: getFormattedLocalDateString(start),
    StartTime: write(start, 'HHmm'),
    EndTime: write(item.EndDateTimeUtc ?? item.Date, 'HHmm'),
  };
}

const withTimes = (item: Agenda, times: DeviceTimes): Agenda => ({
  ...item,
  ...times,
  SessionSpeakers: moveSlots(item.SessionSpeakers, item.StartTime, times.StartTime),
});

const write = (moment: DateTime, pattern: string) => formatClock(deviceClock(instantOf(moment)), pattern);
