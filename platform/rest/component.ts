import type { SignedInAction } from './rest';
import { contactData, userDetails } from './signedInAttendee';

export const componentActions: Record<string, SignedInAction> = {
  'GET Component/FetchComponentKeys': (event, { account, sessionId }) => ({
    UserDetails: userDetails(event, account, sessionId),
    ComponentData: contactData(account),
  }),

  'GET Component/GetContactSpecificComponentData': (_event, { account }) => ({ ComponentData: contactData(account) }),

  'GET Component/GetMessageCount': (_event, { account }) => account.details.Messages ?? 0,
};
