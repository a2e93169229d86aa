import { getMobileAppPreferences } from '../event';
import { timeZones } from './timeZones';
import { clockAt, DAY_MS, deviceOffset } from './wallClock';

/** The event's clocks, whatever the device's zone. Their offset never changes in summer. */

/** Milliseconds ahead of UTC; those of the device when the event has no offset. */
export function getEventOffset(instant = Date.now()) {
  const offset = Number.parseFloat(String(getMobileAppPreferences()?.EventTimeZoneMilliseconds));
  return Math.abs(offset) < DAY_MS ? offset : deviceOffset(instant);
}

export const getCurrentEventTime = () => clockAt(Date.now(), getEventOffset());

/** "EventTimeZone" when the event's zone is unknown, null for a zone without rules. */
export function getCurrentEventTimeZoneId(): string | null {
  const zone = timeZones[getMobileAppPreferences()?.EventTimeZoneId ?? ''];
  return zone === undefined ? 'EventTimeZone' : zone;
}
