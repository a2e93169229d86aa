/*
 * Answers the app's sign-in requests. Two open routes look for an account, by email and password
 * or by token, and give what they find to `signIn`, which begins a session or sends the refusal.
 * The remaining routes get the account and session handed to them; they end the session or send
 * the attendee's record and data again. Requests for a new password are only collected in memory,
 * for the section to list.
 */
import type { Feature } from '../../Feature';
import { expiredHubCookie } from '../../hub/hubCookie';
import { Refusal } from '../../webServer';
import { contactData, signIn, userDetails } from './signedInAttendee';

export const signInFeature: Feature = (event) => {
  const { content, sessions, tokens } = event;
  // The array is changed in place, so the route that adds an address and the section that shows
  // them work on the same list.
  const { passwordResets } = event.memory.keep('signIn', { passwordResets: [] as string[] });
  return {
    openRest: {
      'POST Login/Login'({ parameters, replyHeaders }) {
        const email = normalised(parameters.get('email'));
        const account = content.accounts.find((other) => normalised(other.email) === email);
        // The password must match to the letter. An unknown address and a wrong password both end
        // in `undefined`, and so in the same refusal.
        const proven = account?.password === parameters.get('password') ? account : undefined;
        return signIn(event, proven, replyHeaders, 'Invalid username/password');
      },
      'GET Login/TokenLogin'({ parameters, replyHeaders }) {
        const account = content.accounts.find(({ token }) => token === parameters.get('attendeeAppToken'));
        return signIn(event, account, replyHeaders, 'Invalid token');
      },
      /** The same answer for every address: nobody learns who has an account. */
      'GET Login/RequestPasswordReset'({ parameters }) {
        const address = parameters.get('accountEmail');
        if (!address) throw new Refusal(400, 'The email address is missing.');
        passwordResets.push(address);
      },
    },
    rest: {
      'GET Login/LogOut'({ sessionId, replyHeaders }) {
        sessions.end(sessionId);
        event.hub.endSession(sessionId);
        replyHeaders.set('set-cookie', expiredHubCookie);
      },
      'GET Component/FetchComponentKeys': ({ account, sessionId }) => ({
        UserDetails: userDetails(event, account, sessionId),
        ComponentData: contactData(event, account),
      }),
      'GET Component/GetContactSpecificComponentData': ({ account }) => ({
        ComponentData: contactData(event, account),
      }),
    },
    attendeeStorage: { TableStorageUri: tokens.tableUri, TableStorageUriKelmora: tokens.tableUri },
    section: () => (
      <section>
        <h2>Asked for a new password</h2>
        <p>{passwordResets.join(', ') || 'Nobody yet.'}</p>
      </section>
    ),
  };
};

const normalised = (email: string | null) => email?.trim().toLowerCase();
