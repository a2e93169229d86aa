/*
 * Maps method and path to what signed-in attendees may ask about components, their own data and
 * their group. Most entries read the caller's account and answer plain values; the agenda and list
 * actions come from modules of their own.
 */
import type { SignedInAction } from './actions';
import { listActions } from './lists';
import { getMyAgendas } from './myAgendas';
import { contactData, userDetails } from './signedInAttendee';

/**
 * listActions is spread after GetMyAgendas, so an entry of the same name there would replace one
 * above it. The group list includes the caller, whose own organisation matches too.
 */
export const componentActions: Record<string, SignedInAction> = {
  'GET Component/FetchComponentKeys': (event, { account, sessionId }) => ({
    UserDetails: userDetails(event, account, sessionId),
    ComponentData: contactData(account),
  }),

  'GET Component/GetContactSpecificComponentData': (_event, { account }) => ({ ComponentData: contactData(account) }),

  'GET Component/AutoEventCheckIn': ({ entrance }, { account }, parameters) =>
    entrance.checkIn(account, parameters.get('barcode')),

  'GET Component/GetAllowedToJoinSessionIds': (_event, { account: { details } }) => ({
    AllowedToJoinSessionIds: details.AllowedToJoinSessionIds ?? [],
    AgendaItemAcceses: details.AgendaItemAcceses ?? [],
  }),

  'POST Component/CreateDataProtectionLog'({ activity }, { account }, parameters) {
    const timestamp = new Date().toISOString();
    // The time is the platform's own, and the context is null when the call has no action
    // parameter.
    activity.push({ timestamp, contactId: account.details.Id, context: parameters.get('action') });
    return null;
  },

  /** Those who come from the same company look after one another's meetings. */
  'GET Component/GetGroupMembers': ({ content }, { account }) =>
    content.accounts
      .filter(({ details }) => details.Organization === account.details.Organization)
      .map(({ details: { Id, FirstName, LastName } }) => ({ Id, Name: `${FirstName} ${LastName}` })),

  'GET Component/GetMyAgendas': getMyAgendas,
  ...listActions,

  'GET Component/GetMessageCount': (_event, { account }) => account.details.Messages ?? 0,
};
