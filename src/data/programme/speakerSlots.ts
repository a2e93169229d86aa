import type { Agenda } from '../records/agenda';
import type { ClockTime } from '../records/record';

type Time = ClockTime | null | undefined;

/**
 * The speakers of a session that begins at `to` instead of `from`, by another zone's clock or because it was moved.
 * Their slots are clock times without a date and go along with it.
 */
export function moveSlots(speakers: Agenda['SessionSpeakers'], from: Time, to: Time) {
  if (from === to) return speakers;
  const shift = minutesOf(to) - minutesOf(from);
  return speakers?.map((speaker) => ({
    ...speaker,
    StartTime: shifted(speaker.StartTime, shift),
    EndTime: shifted(speaker.EndTime, shift),
  }));
}

const DAY_MINUTES = 24 * 60;
const minutesOf = (time: Time) => Number(time?.slice(0, 2)) * 60 + Number(time?.slice(2, 4));

function shifted(time: Time, minutes: number) {
  if (!time || Number.isNaN(minutes)) return time;
  const shiftedTime = (minutesOf(time) + minutes + DAY_MINUTES) % DAY_MINUTES;
  return `${twoDigits(Math.floor(shiftedTime / 60))}${twoDigits(shiftedTime % 60)}`;
}

const twoDigits = (value: number) => String(value).padStart(2, '0');
