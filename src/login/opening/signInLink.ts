import { getAppConfiguration, getMessage, getQueryString } from '../../core/app';
import { loggedIn } from '../../core/attendee';
import { dropLaunchToken } from '../../core/device/deepLinks';
import { logFailure } from '../../core/log';
import * as MessageBox from '../../core/MessageBox';
import type { LoginResponse } from '../../core/records';
import { setUserDetails } from '../../data/configuration';
import { endingRefusedSession, returnAfterRefusal } from '../../data/endSession';
import * as rest from '../../data/rest';
import { refreshAttendee } from '../attendeeData';
import { completeSignIn } from '../Login';
import { isOver } from './closing';
import { linkFollowed } from './waitForLink';

/** A link that signs its reader in. Its token stays in the address until the platform has accepted or refused it. */

const REFUSALS = [400, 401, 403];

let isAsking = false;

interface SignInOptions {
  quietly?: boolean;
  notBefore?: Promise<unknown>;
}

/**
 * Does nothing where the address has no token. `quietly` is for a further try that the attendee didn't ask for. The
 * event shows no earlier than `notBefore`.
 */
export async function followSignInLink({ quietly = false, notBefore }: SignInOptions = {}) {
  await linkFollowed; // with a code beside it, the token is for the event of that code
  const attendeeAppToken = getQueryString('attendeeAppToken');
  if (!attendeeAppToken || isAsking || !getAppConfiguration() || isOver()) return;
  isAsking = true;
  const reply = await authTokenLogin(attendeeAppToken);
  isAsking = false;
  if (loggedIn()) return; // with a password, meanwhile
  if (reply) dropLaunchToken();
  if (reply?.UserDetails) {
    await setUserDetails(reply.UserDetails);
    await notBefore;
    await completeSignIn(reply);
  } else if (reply || !quietly) {
    MessageBox.alert(getMessage('Error'), getMessage(reply ? 'InvalidAuthenticationToken' : 'UnableToLogin'));
  }
}

/**
 * Whoever is signed in needs no link, unless the platform has ended their session: the app starts anew with it then.
 * Nobody waits for the answer.
 */
export function passSignInLink() {
  if (!getQueryString('attendeeAppToken')) return;
  const checking = endingRefusedSession(refreshAttendee());
  returnAfterRefusal(
    location.href,
    checking.catch((error) => logFailure('Asking who is signed in', error)),
  );
  dropLaunchToken();
}

/** Null while the platform has said neither yes nor no. */
async function authTokenLogin(attendeeAppToken: string): Promise<LoginResponse | null> {
  try {
    const ask = () => rest.get<LoginResponse | null>('Login/TokenLogin', { attendeeAppToken });
    return (await rest.withSecondTry(ask)) ?? { UserDetails: null };
  } catch (error) {
    logFailure('Signing in by link', error);
    const isRefused = error instanceof rest.RestFailure && REFUSALS.includes(error.status ?? 0);
    return isRefused ? { UserDetails: null } : null;
  }
}
