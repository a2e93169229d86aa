import { getFormattedLocalDateString } from '../core/EventDates';
import { type DateTime, deviceClock, formatClock, instantOf } from '../core/wallClock';
import type { Agenda } from '../data/records/agenda';
import type { ClockTime } from '../data/records/record';

/**
 * The item with its day and times on the device's clock. The records themselves keep the event's times, so
 * that what the organiser changes later is converted like everything else.
 */
export function inDeviceTime(item: Agenda): Agenda {
  const start = item.StartDateTimeUtc ?? item.Date;
  const end = item.EndDateTimeUtc ?? item.Date;
  const StartTime = write(start, 'HHmm');
  const shift = minutesOf(StartTime) - minutesOf(item.StartTime);
  return {
    ...item,
    Date: write(start, 'YYYY-MM-DD[T00:00:00+00:00]'),
    DateString: getFormattedLocalDateString(start),
    StartTime,
    EndTime: write(end, 'HHmm'),
    SessionSpeakers: item.SessionSpeakers?.map((speaker) => ({
      ...speaker,
      StartTime: shifted(speaker.StartTime, shift),
      EndTime: shifted(speaker.EndTime, shift),
    })),
  };
}

const write = (moment: DateTime, pattern: string) => formatClock(deviceClock(instantOf(moment)), pattern);

const DAY_MINUTES = 24 * 60;
const minutesOf = (time: ClockTime | null | undefined) => Number(time?.slice(0, 2)) * 60 + Number(time?.slice(2, 4));

/** Speakers' slots come as the event's clock times only. */
function shifted(time: ClockTime | null | undefined, minutes: number) {
  if (!time || Number.isNaN(minutes)) return time;
  const shiftedTime = (minutesOf(time) + minutes + DAY_MINUTES) % DAY_MINUTES;
  return `${twoDigits(Math.floor(shiftedTime / 60))}${twoDigits(shiftedTime % 60)}`;
}

const twoDigits = (value: number) => String(value).padStart(2, '0');
