/*
 * Signs attendees in by password, by the account's token or by a token that accountOfToken
 * resolves, and signs them out. The three ways differ in how they find the account; each ends in
 * signIn, which begins the session, sets the hub cookie and returns the details. A failed sign-in
 * is a normal reply with an ErrorMessage, not a thrown Refusal.
 */
import type { LoginResponse } from '../../src/core/records';
import type { Account } from '../EventContent';
import { expiredHubCookie, hubCookie } from '../hub/hubCookie';
import { accountOfToken } from '../phones/organisationAccounts';
import type { RunningEvent } from '../RunningEvent';
import { Refusal } from '../webServer';
import type { Action, SignedInAction } from './actions';
import { contactData, userDetails } from './signedInAttendee';

export const loginActions: Record<string, Action> = {
  'POST Login/Login'(event, parameters, replyHeaders) {
    const email = normalised(parameters.get('email'));
    const password = parameters.get('password');
    const account = event.content.accounts.find((other) => normalised(other.email) === email);
    return account && account.password === password
      ? signIn(event, account, replyHeaders)
      : refused('Invalid username/password');
  },

  'GET Login/TokenLogin'(event, parameters, replyHeaders) {
    const token = parameters.get('attendeeAppToken');
    const account = event.content.accounts.find((other) => other.token === token);
    return account ? signIn(event, account, replyHeaders) : refused('Invalid token');
  },

  'POST Login/ValidateAdToken'(event, parameters, replyHeaders) {
    const account = accountOfToken(event, parameters.get('token'));
    return account ? signIn(event, account, replyHeaders) : refused('Invalid token');
  },

  /** The same answer for every address: nobody learns who has an account. */
  'GET Login/RequestPasswordReset'(event, parameters) {
    const address = parameters.get('accountEmail');
    if (!address) throw new Refusal(400, 'The e-mail address is missing.');
    event.passwordResets.push(address);
    return null;
  },
};

export const logOut: SignedInAction = (event, { sessionId }, _parameters, replyHeaders) => {
  // The signature in the id stays valid, so it is this record that makes later calls with it fail.
  event.sessions.end(sessionId);
  replyHeaders.set('set-cookie', expiredHubCookie);
  return null;
};

const normalised = (email: string | null) => email?.trim().toLowerCase();

function signIn(event: RunningEvent, account: Account, replyHeaders: Headers): LoginResponse {
  // The session comes first because both the cookie and the details are made from its id.
  const sessionId = event.sessions.begin(account);
  replyHeaders.set('set-cookie', hubCookie(sessionId));
  return {
    UserDetails: userDetails(event, account, sessionId),
    ComponentData: contactData(account),
    ErrorMessage: null,
  };
}

const refused = (ErrorMessage: string): LoginResponse => ({ UserDetails: null, ComponentData: null, ErrorMessage });
