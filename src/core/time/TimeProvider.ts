import { getUserDetails } from '../Helper';
import { type DateTime, formatClock, localInstantOf } from './wallClock';

/** The device's clock, set right by what the sign-in measured: windows and countdowns follow the server. */

/** Seconds that the server is ahead. */
export const getServerTimeDiff = () => getUserDetails()?.ServerTimeDiff ?? 0;

/** Milliseconds since 1970: lists ask for every row, and a number is fast. */
export const getServerInstant = () => Date.now() + getServerTimeDiff() * 1000;

export function getServerTime() {
  return Temporal.Instant.fromEpochMilliseconds(getServerInstant()).toZonedDateTimeISO('UTC');
}

/** The same instant on the device's wall clock. */
export const getServerAdjustedTime = () => getServerTime().withTimeZone(Temporal.Now.timeZoneId());
export const getServerTimeDisplay = () => formatClock(getServerTime(), 'HH:mm:ss');

/** Seconds since `dateTime`, negative before it. */
export function getTimeDiffFromServerTime(dateTime: DateTime) {
  return Math.round((getServerInstant() - localInstantOf(dateTime)) / 1000);
}
