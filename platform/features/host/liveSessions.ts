import type { EventContent } from '../../EventContent';
import type { LiveSession } from '../../event/programme/sessionLists';
import type { HubCall } from '../../hub/HubMethod';
import { Refusal } from '../../webServer';
import { programmeOf } from '../programme/programmeOf';

/** The sessions that have a host, in the order of the day. */
export function liveSessions(content: EventContent) {
  const programme: LiveSession[] = programmeOf(content);
  return programme
    .filter((session) => session.EnableLiveQuestions || session.EnableLivePolling || isWebcast(session))
    .sort((a, b) => a.EventTimeZoneStartDate - b.EventTimeZoneStartDate);
}

export const isWebcast = (session: LiveSession) =>
  'LiveStreamApiMode' in session && session.LiveStreamApiMode === 'Webcast';

export const isOnAt = (now: number) => (session: LiveSession) =>
  session.EventTimeZoneStartDate <= now && now < session.EventTimeZoneEndDate;

/** The session that a screen's own connection was opened for. What a call says of its session isn't asked. */
export function sessionIdOf({ caller }: HubCall) {
  if (!caller.contactId) throw new Refusal(401, 'Please sign in.');
  return caller.query.get('sessionId') ?? '';
}
