import { getUserDetails } from '../attendee';
import { getMobileAppPreferences } from '../event';
import { getCurrentEventTimeZoneId, getEventOffset } from './eventTime';
import { serverNow } from './now';
import { clockAt, type DateTime, deviceOffset, formatClock, instantOf, MINUTE_MS } from './wallClock';
import { instantOn, offsetIn } from './zones';

/** The platform's date-times as this attendee reads them. What is no date becomes an empty text. */

/** A zone's name, "EventTimeZone" for the event's fixed offset, or nothing for the device's own. */
type Zone = string | null | undefined;

/** The zone of the attendee's times; the empty text stands for the device's own. */
export function getContactTimeZone() {
  const attendee = getUserDetails();
  return attendee && !attendee.PreferredTimezone ? '' : getCurrentEventTimeZoneId();
}

const offsetAt = (instant: number, zone: Zone) =>
  zone ? (offsetIn(zone, instant) ?? getEventOffset(instant)) : deviceOffset(instant);

function write(dateTime: DateTime, pattern: string, zone: Zone) {
  const instant = instantOf(dateTime);
  return formatClock(clockAt(instant, offsetAt(instant, zone)), pattern);
}

/** Without a zone this is the device's own time. */
export function toLocalTime(dateTime: DateTime, zone?: Zone) {
  return write(dateTime, getMobileAppPreferences()?.TimeFormat === 'Military' ? 'H:mm' : 'h:mma', zone);
}

/** The day on which it falls there, written like the platform's own days. */
export function toLocalMomentDateFormat(dateTime: DateTime, zone?: Zone) {
  return write(dateTime, 'YYYY-MM-DD[T00:00:00+00:00]', zone);
}

/** In the attendee's zone. */
export function toLocalTimeWithFormat(dateTime: DateTime, pattern: string) {
  return write(dateTime, pattern, getContactTimeZone());
}

/** When clocks in the attendee's zone show a day and a time such as "2024-05-01T09:30". */
export const instantShownAs = (shown: string) => instantOn((instant) => offsetAt(instant, getContactTimeZone()), shown);

/** The start belongs to the window, the end doesn't. */
export function currentTimeIsBetween(from: DateTime, to: DateTime) {
  return currentTimeIsBetweenWithAdjustment(from, to);
}

/** The same with each end moved by some minutes. */
export function currentTimeIsBetweenWithAdjustment(from: DateTime, to: DateTime, addFrom = 0, addTo = 0) {
  const now = serverNow();
  return instantOf(from) + addFrom * MINUTE_MS <= now && now < instantOf(to) + addTo * MINUTE_MS;
}

export const currentTimeIsAfter = (time: DateTime) => instantOf(time) < serverNow();
