import type { ContactComponentData, LoginResponse, UserDetails } from '../../../src/core/records';
import type { Account } from '../../EventContent';
import { hubCookie } from '../../hub/hubCookie';
import type { RunningEvent } from '../../RunningEvent';
import { currentEntries } from '../programme/myAgendas';

/** Begins a session for whoever has proven to have this account; without one, answers the refusal. */
export function signIn(
  event: RunningEvent,
  account: Account | undefined,
  replyHeaders: Headers,
  refusal: string,
): LoginResponse {
  if (!account) return { UserDetails: null, ComponentData: null, ErrorMessage: refusal };
  const sessionId = event.sessions.begin(account);
  replyHeaders.set('set-cookie', hubCookie(sessionId));
  return {
    UserDetails: userDetails(event, account, sessionId),
    ComponentData: contactData(event, account),
    ErrorMessage: null,
  };
}

/** The attendee's own record with everything that the platform adds for the session. */
export function userDetails(event: RunningEvent, account: Account, SessionId: string): UserDetails {
  const { publication, storage } = event;
  storage.start(); // the tokens in the record are about to be used
  const details = event.detailsOf(account);
  const visibleIds = details.VisibleComponentIds ?? publication.loginOnlyComponentIds();
  return {
    ...details,
    SessionId,
    ServerUtc: new Date().toISOString(),
    VisibleComponentIds: visibleIds,
    ComponentKeys: publication.componentKeys(visibleIds),
    AttendeesDataKey: { Key: publication.attendeesKey },
  };
}

export function contactData(event: RunningEvent, account: Account): ContactComponentData[] {
  return account.contactData.map(({ componentId, name, data }) => ({
    ComponentId: componentId,
    Name: name,
    Data: JSON.stringify(
      event.publication.withPeopleShown(name, name === 'MyAgendas' ? currentEntries(event, account, data) : data),
    ),
  }));
}
