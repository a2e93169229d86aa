import { getMobileAppPreferences } from '../event';
import { timeZones } from './timeZones';
import { clockAt, DAY_MS, deviceOffset } from './wallClock';
import { offsetIn } from './zones';

/** The event's clocks, whatever the device's zone. */

/** Milliseconds ahead of UTC, by the rules of the event's zone. A zone without rules has the same offset all year. */
export function getEventOffset(instant: number) {
  const zone = getCurrentEventTimeZoneId();
  return offsetIn(zone ?? '', instant) ?? fixedOffset(instant);
}

/** The device's when the event has none. */
function fixedOffset(instant: number) {
  const offset = Number.parseFloat(String(getMobileAppPreferences()?.EventTimeZoneMilliseconds));
  return Math.abs(offset) < DAY_MS ? offset : deviceOffset(instant);
}

export const eventClock = (instant: number) => clockAt(instant, getEventOffset(instant));

/** "EventTimeZone" when the event's zone is unknown, null for a zone without rules. */
export function getCurrentEventTimeZoneId(): string | null {
  const zone = timeZones[getMobileAppPreferences()?.EventTimeZoneId ?? ''];
  return zone === undefined ? 'EventTimeZone' : zone;
}
