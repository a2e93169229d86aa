import { getUserDetails } from '../attendee';
import { getMobileAppPreferences } from '../event';
import { getCurrentEventTimeZoneId, getEventOffset } from './eventTime';
import { serverNow } from './now';
import { clockAt, type DateTime, deviceOffset, formatClock, instantOf, MINUTE_MS } from './wallClock';
import { instantOn } from './zones';

/** The platform's date-times as this attendee reads them. What is no date becomes an empty text. */

/** The zone of the attendee's times; the empty text stands for the device's own. */
export function getContactTimeZone() {
  const attendee = getUserDetails();
  return attendee && !attendee.PreferredTimezone ? '' : getCurrentEventTimeZoneId();
}

/** Whether the attendee goes by the device's clock, and not by the event's. */
export const readsDeviceTime = () => getContactTimeZone() === '';

const offsetAt = (instant: number) => (readsDeviceTime() ? deviceOffset(instant) : getEventOffset(instant));

/** What the clocks that the attendee goes by show. */
export const attendeeClock = (instant: number) => clockAt(instant, offsetAt(instant));

export function toLocalTime(dateTime: DateTime) {
  return toLocalTimeWithFormat(dateTime, getMobileAppPreferences()?.TimeFormat === 'Military' ? 'H:mm' : 'h:mma');
}

/** For what isn't shown as it is: the event has a form of its own for dates (`EventDates`) and times. */
export function toLocalTimeWithFormat(dateTime: DateTime, pattern: string) {
  return formatClock(attendeeClock(instantOf(dateTime)), pattern);
}

/** When clocks in the attendee's zone show a day and a time such as "2024-05-01T09:30". */
export const instantShownAs = (shown: string) => instantOn(offsetAt, shown);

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
