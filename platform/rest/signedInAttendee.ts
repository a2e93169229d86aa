/*
 * Builds the parts of a sign-in reply that belong to one account: the extended record and the
 * attendee's own data. The keys come from the publication's components, so there are none before
 * its first publish.
 */
import type { ContactComponentData, UserDetails } from '../../src/core/records';
import type { Account } from '../EventContent';
import type { RunningEvent } from '../RunningEvent';

/** The attendee's own record with everything that the platform adds for the session. */
export function userDetails(event: RunningEvent, { details }: Account, SessionId: string): UserDetails {
  const { publication } = event;
  // An empty list stays empty; only a missing one opens every login-only component.
  const visibleIds = details.VisibleComponentIds ?? publication.loginOnlyComponentIds();
  // The order matters: later fields win over those of the same name in details.
  return {
    ...details,
    ...event.attendeeStorage(),
    KelmoraAppServiceUri: `${event.origin}/app-service`,
    SessionId,
    ServerUtc: new Date().toISOString(),
    VisibleComponentIds: visibleIds,
    ComponentKeys: publication.componentKeys(visibleIds),
    AttendeesDataKey: { Key: publication.attendeesKey },
  };
}

export function contactData({ contactData }: Account): ContactComponentData[] {
  return contactData.map(({ componentId, name, data }) => ({
    ComponentId: componentId,
    Name: name,
    Data: JSON.stringify(data),
  }));
}
