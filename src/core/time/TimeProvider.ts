import { getUserDetails } from '../attendee';

/** The device's clock, set right by what the platform answered last: windows and countdowns follow the server. */

/** Milliseconds since 1970: lists ask for every row, and a number is fast. */
export const getServerInstant = () => Date.now() + (getUserDetails()?.ServerTimeDiff ?? 0) * 1000;
