import { getMessage } from '../../core/app';
import { loggedIn } from '../../core/attendee';
import { logFailure } from '../../core/log';
import * as MessageBox from '../../core/MessageBox';
import { remember } from '../../core/remember';
import { settings } from '../../core/settings';
import { underMask } from '../../core/waiting/underMask';
import { setUserDetails } from '../../data/configuration';
import { endSession } from '../../data/endSession';
import type { OrganisationAccounts, OrganisationToken } from '../../shell/Device';
import { shell } from '../../shell/shell';
import { askToSignIn, completeSignIn } from '../Login';

/**
 * Some organisations let nobody use their app without an account of theirs. The account's token is not kept, only
 * that there was one and until when it holds.
 */

let checking: Promise<boolean> | undefined;

/**
 * Resolves when the attendee may go on: true when the account has just signed the attendee in to the event too.
 * The account's sign-in covers the app. When it closes, the app is resumed and asks for this check once more while
 * the first is still running; both get the same answer.
 */
export function checkOrganisation(): Promise<boolean> {
  checking ??= check().finally(() => {
    checking = undefined;
  });
  return checking;
}

async function check(): Promise<boolean> {
  if (!settings.UseAzureAD || !shell.organisation || holdsToken()) return false;
  const { accessToken, expires } = await authenticate(shell.organisation);
  remember('aadt', 'yes');
  remember('aadte', expires.toISOString());
  if (loggedIn()) return false;
  await underMask(() => signIn(accessToken));
  return true;
}

function holdsToken() {
  const expires = Date.parse(localStorage.getItem('aadte') ?? '');
  return localStorage.getItem('aadt') !== null && expires > Date.now();
}

/** Asks until somebody signs in: there is no way past it. */
async function authenticate(accounts: OrganisationAccounts): Promise<OrganisationToken> {
  const {
    AzureADAuthority: authority,
    AzureADApplicationId: applicationId,
    AzureADRedirectUri: redirectUri,
  } = settings;
  for (;;) {
    try {
      return await underMask(() => accounts.acquireToken({ authority, applicationId, redirectUri }));
    } catch (error) {
      logFailure('Signing in to the organisation', error);
    }
    await MessageBox.alert(getMessage('Error', 'Error'), getMessage('UnableToAuthenticateUser')).answered;
  }
}

async function signIn(token: string) {
  const reply = await askToSignIn('Login/ValidateAdToken', { token }).catch((error) => {
    logFailure('Signing in with the organisation’s account', error);
    return null;
  });
  if (reply?.UserDetails) {
    await setUserDetails(reply.UserDetails);
    return completeSignIn(reply);
  }
  const reason = getMessage(reply ? 'InvalidAuthenticationToken' : 'UnableToLogin');
  await MessageBox.alert(getMessage('Error', 'Error'), reason).answered;
  await endSession();
}
