import { getFormattedLocalDateString } from '../../core/time/EventDates';
import { type DateTime, deviceClock, formatClock, instantOf } from '../../core/time/wallClock';
import { moveSlots } from '../../data/programme/speakerSlots';
import type { Agenda } from '../../data/records/agenda';

/**
 * The item with its day and times on the device's clock. The records themselves keep the event's times, so
 * that what the organiser changes later is converted like everything else.
 */
export function inDeviceTime(item: Agenda): Agenda {
  const start = item.StartDateTimeUtc ?? item.Date;
  const end = item.EndDateTimeUtc ?? item.Date;
  const StartTime = write(start, 'HHmm');
  return {
    ...item,
    Date: write(start, 'YYYY-MM-DD[T00:00:00+00:00]'),
    DateString: getFormattedLocalDateString(start),
    StartTime,
    EndTime: write(end, 'HHmm'),
    SessionSpeakers: moveSlots(item.SessionSpeakers, item.StartTime, StartTime),
  };
}

const write = (moment: DateTime, pattern: string) => formatClock(deviceClock(instantOf(moment)), pattern);
