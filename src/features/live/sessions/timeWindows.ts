import type { ListedSession } from './SessionFacts';

/** When a session is listed. */

const HOUR_MS = 3_600_000;

export const hasBegun = ({ EventTimeZoneStartDate: start }: ListedSession, now: number) => now >= (start ?? 0);

/** From an hour before its start to an hour after its end. */
export const isInProgress = (session: ListedSession, now: number) =>
  hasBegun(session, now + HOUR_MS) && now <= (session.EventTimeZoneEndDate ?? 0) + HOUR_MS;
