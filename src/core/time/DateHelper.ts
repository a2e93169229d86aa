import * as Helper from '../Helper';
import * as TimeProvider from './TimeProvider';
import {
  clockAt,
  DAY_MS,
  type DateTime,
  deviceClock,
  formatClock,
  instantOf,
  localInstantOf,
  MINUTE_MS,
  type WallClock,
} from './wallClock';

/** The platform's date-times as this attendee reads them. What is no date becomes an empty text. */

type Zone = string | null | undefined;

/** The zone of the attendee's times; the empty text stands for the device's own. */
export function getContactTimeZone() {
  const attendee = Helper.getUserDetails();
  return attendee && !attendee.PreferredTimezone ? '' : Helper.getCurrentEventTimeZoneId();
}

function inZone(instant: number, zone: string) {
  const moment = Temporal.Instant.fromEpochMilliseconds(instant);
  try {
    return moment.toZonedDateTimeISO(zone);
  } catch {
    // "EventTimeZone", or a zone that this device never heard of
    return moment.toZonedDateTimeISO(Helper.getEventOffset());
  }
}

const offsetsOfDays = new Map<string, number | null>();

/**
 * Milliseconds that a zone is ahead of UTC. Lists ask for every row, and zones are slow to look up: one
 * answer serves a whole day, unless the clocks change on it.
 */
function offsetAt(instant: number, zone: string) {
  const lookUp = (time: number) => inZone(time, zone).offsetNanoseconds / 1e6;
  const day = Math.floor(instant / DAY_MS);
  const key = `${zone} ${day}`;
  if (!offsetsOfDays.has(key)) {
    const offset = lookUp(day * DAY_MS);
    offsetsOfDays.set(key, offset === lookUp((day + 1) * DAY_MS) ? offset : null);
  }
  return offsetsOfDays.get(key) ?? lookUp(instant);
}

function write(dateTime: DateTime, pattern: string, zone: Zone) {
  const instant = instantOf(dateTime);
  if (Number.isNaN(instant)) return '';
  if (!zone) return formatClock(deviceClock(instant), pattern);
  const offset = offsetAt(instant, zone === 'EventTimeZone' ? Helper.getEventOffset() : zone);
  return formatClock(clockAt(instant, offset), pattern);
}

const timePattern = () => (Helper.getMobileAppPreferences()?.TimeFormat === 'Military' ? 'H:mm' : 'h:mma');

/** Without a zone, these show the device's own time. */
export const toLocalTime = (dateTime: DateTime, zone?: Zone) => write(dateTime, timePattern(), zone);
export const toLocalDate = (dateTime: DateTime, zone?: Zone) => write(dateTime, 'MMM D', zone);
export const toLocalDateTime = (dateTime: DateTime, zone?: Zone) => write(dateTime, 'dddd, MMM D, h:mma', zone);
export const toLocalTimeByHour = (dateTime: DateTime, zone?: Zone) => write(dateTime, 'h:00a', zone);

/** The day on which it falls there, written like the platform's own days. */
export function toLocalMomentDateFormat(dateTime: DateTime, zone?: Zone) {
  return write(dateTime, 'YYYY-MM-DD[T00:00:00+00:00]', zone);
}

export function toLocalMomentDateTime(dateTime: DateTime, zone?: Zone) {
  const instant = instantOf(dateTime);
  return Number.isNaN(instant) ? null : inZone(instant, zone || Temporal.Now.timeZoneId());
}

/** In the attendee's zone. */
export function toLocalTimeWithFormat(dateTime: DateTime, pattern: string) {
  return write(dateTime, pattern, getContactTimeZone());
}

export const getMomentInContactTimeZone = () => inZone(Date.now(), getContactTimeZone() || Temporal.Now.timeZoneId());
export const getFilterDate = (date: WallClock | null) => formatClock(date, 'MMM D');

export function getChatTimeString(timestamp: DateTime) {
  const isToday = Math.floor(instantOf(timestamp) / DAY_MS) === Math.floor(Date.now() / DAY_MS);
  return toLocalTimeWithFormat(timestamp, isToday ? 'h:mma' : 'ddd MMM DD h:mma');
}

/** On the event's clocks, by its fixed offset. */
export const toEventMomentDateTime = (dateTime: DateTime) => toLocalMomentDateTime(dateTime, Helper.getEventOffset());
export const toEventTime = (dateTime: DateTime) => write(dateTime, 'h:mma', Helper.getEventOffset());

/** The start belongs to the window, the end doesn't. */
export function currentTimeIsBetween(from: DateTime, to: DateTime) {
  return currentTimeIsBetweenWithAdjustment(from, to);
}

/** The same with each end moved by some minutes. */
export function currentTimeIsBetweenWithAdjustment(
  from: DateTime,
  to: DateTime,
  addFrom?: number | null,
  addTo?: number | null,
) {
  const now = TimeProvider.getServerInstant();
  return instantOf(from) + (addFrom ?? 0) * MINUTE_MS <= now && now < instantOf(to) + (addTo ?? 0) * MINUTE_MS;
}

export const currentTimeIsAfter = (time: DateTime) => instantOf(time) < TimeProvider.getServerInstant();

/** What a countdown shows: `from` minus `to` in parts, without whole days. All are negative when `from` is earlier. */
export function getTimeDiffValues(from: DateTime, to: DateTime) {
  const seconds = Math.trunc((localInstantOf(from) - localInstantOf(to)) / 1000);
  const part = (size: number, count: number) => (Math.trunc(seconds / size) % count) + 0; // never -0
  return { hours: part(3600, 24), minutes: part(60, 60), seconds: part(1, 60) };
}

export function getTimeDiffInSeconds(from: DateTime, to: DateTime) {
  return Math.round((localInstantOf(from) - localInstantOf(to)) / 1000);
}

/** How much of the time has passed: below 0 before it begins, above 100 after its end. */
export function getElapsedTimeInPercentage(from: DateTime, to: DateTime) {
  return Math.floor((100 * getTimeDiffInSeconds(TimeProvider.getServerTime(), from)) / getTimeDiffInSeconds(to, from));
}

/** "1h 2m 5s"; the seconds are left out from `minutesThreshold` minutes on. */
export function convertSecondsToHumanString(totalSeconds: number, minutesThreshold?: number) {
  const minutes = Math.floor(totalSeconds / 60);
  const hours = Math.floor(minutes / 60);
  return [
    hours > 0 ? `${hours}h ` : '',
    minutes > 0 ? `${minutes % 60}m ` : '',
    minutesThreshold && minutes >= minutesThreshold ? '' : `${totalSeconds % 60}s`,
  ].join('');
}
