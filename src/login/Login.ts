import { getMessage } from '../core/app';
import { loggedIn } from '../core/attendee';
import { getMobileAppPreferences } from '../core/event';
import { logFailure } from '../core/log';
import * as MessageBox from '../core/MessageBox';
import { signedIn, signedInWithPassword, signInCompleted } from '../core/moments';
import type { LoginResponse } from '../core/records';
import { afterFirstScreen } from '../core/waiting/firstScreen';
import { endsInTime } from '../core/waiting/patience';
import { underBriefMask, underMask } from '../core/waiting/underMask';
import { unlessCancelled } from '../core/waiting/unlessCancelled';
import { setUserDetails } from '../data/configuration';
import { addSecureComponentData } from '../data/download/download';
import { removeDrafts } from '../data/drafts';
import { beginInOtherWindows, endSession, type NextEvent } from '../data/endSession';
import * as rest from '../data/rest';
import { escapeHtml } from '../ui/Markup';
import { activeView, showView } from '../ui/screen';
import { addContactSpecificComponentData } from './attendeeData';
import { closeIfOver } from './opening/closing';

/** Signing in and out. */

const SIGN_IN_TIMEOUT_MS = 300_000;
const SIGN_OUT_TIMEOUT_MS = 10_000;
const SLIDE_MS = 300;

/** Signs in with a password. Answers, as markup, why the platform refused. */
export async function onSignInCommand(email: string, password: string): Promise<string | null> {
  if (!email || !password) return null;
  const report = { what: 'Signing in', text: getMessage('UnableToLogin') };
  return (await underMask(() => signIn(email, password), report)) ?? null;
}

async function signIn(email: string, password: string) {
  const reply = await askToSignIn('Login/Login', { email, password });
  if (!reply) return null;
  if (!reply.UserDetails) return refusalText(reply.ErrorMessage);
  await setUserDetails(reply.UserDetails);
  signedInWithPassword.reach();
  await completeSignIn(reply);
  return null;
}

/** The platform may take minutes. Undefined when the attendee doesn't want to wait for it. */
export const askToSignIn = (action: 'Login/Login' | 'Login/ValidateAdToken', account: rest.Parameters) =>
  unlessCancelled(getMessage('SigningIn', 'Signing in'), async (signal) => {
    const options = { timeout: SIGN_IN_TIMEOUT_MS, signal };
    return (await rest.post<LoginResponse | null>(action, account, options)) ?? { UserDetails: null };
  });

const WRONG_PASSWORD = 'Invalid username/password';

function refusalText(reason: string | null | undefined) {
  if (!reason) return WRONG_PASSWORD;
  return reason === WRONG_PASSWORD ? getMessage('InvalidUsernamePassword', WRONG_PASSWORD) : escapeHtml(reason);
}

/** Ends every way of signing in, once the device knows the attendee: brings the attendee's data, then shows it. */
export async function completeSignIn(reply: LoginResponse) {
  beginInOtherWindows();
  addContactSpecificComponentData();
  await addSecureComponentData(reply);
  signInSuccess();
  afterFirstScreen().then(() => signedIn.reach());
}

function signInSuccess() {
  if (closeIfOver()) return;
  if (activeView.peek() !== 'main') slideToMain();
  signInCompleted.reach();
}

function slideToMain() {
  showView('main');
  if (matchMedia('(prefers-reduced-motion: reduce)').matches) return;
  const slide = [{ transform: 'translateX(100%)' }, { transform: 'none' }];
  document.getElementById('viewport')?.animate(slide, { duration: SLIDE_MS, easing: 'ease-out' });
}

/** Asks, then signs out, wipes and starts anew. Answers false when the attendee stays. */
export async function onSignOffCommand(): Promise<boolean> {
  if (!(await MessageBox.confirm(getMessage('LogOut'), getMessage('LogoutConfirmation')))) return false;
  await signOut();
  return true;
}

/** Then the app starts anew, in another event if one is given. */
export const signOut = (next?: NextEvent) =>
  underMask(async () => {
    if (loggedIn()) await endsInTime(endPlatformSession());
    await removeDrafts();
    await endSession(next);
  });

/** The way back to the event codes. Beside the event's own screens, "Back" could mean any of them. */
export async function onBackTap() {
  const question = getMessage('LeaveEventQuestion', 'You will need an event code to come back.');
  const isSure =
    activeView.peek() !== 'main' || MessageBox.confirm(getMessage('LeaveEvent', 'Leave this event?'), question);
  if (await isSure) await signOut();
}

/** The attendee leaves in any case; the platform's session ends by itself if it can't be told. */
async function endPlatformSession() {
  try {
    await rest.get('Login/LogOut', {}, { timeout: SIGN_OUT_TIMEOUT_MS, ignoreReply: true, outlivesPage: true });
  } catch (error) {
    logFailure('Signing out', error);
  }
}

/** Asks for the account's address, to which the platform then sends a way back in. */
export async function onResetPassword() {
  const withPin = getMobileAppPreferences()?.AllowAppPin === true;
  const accountEmail = await MessageBox.prompt({
    title: withPin ? getMessage('PasswordPinReset', 'Password Reset/Send PIN') : getMessage('PasswordReset'),
    message: withPin
      ? getMessage(
          'EnterYourAccountEmailAddressAndClickOkToSendAPasswordResetEmailAndPinToYourEmailAccount',
          'Enter your account email address and click OK to send a password reset email and your PIN to your email account',
        )
      : getMessage('EnterYourAccountEmailAddressAndClickOkToSendAPasswordResetEmailToYourEmailAccount'),
    actionPrompt: true,
    field: { label: getMessage('EmailAddress', 'Email address'), type: 'email' },
  });
  if (!accountEmail) return;
  const report = { what: 'Asking for a password reset', text: getMessage('UnableToResetPassword') };
  await underBriefMask(() => resetPassword(accountEmail, withPin), report);
}

async function resetPassword(accountEmail: string, withPin: boolean) {
  await rest.get('Login/RequestPasswordReset', { accountEmail }, { ignoreReply: true });
  const sent = withPin
    ? getMessage(
        'APasswordResetEmailIncludingPinWillBeSentToYourInboxShortly',
        'A password reset email including your PIN will be sent to your inbox shortly.',
      )
    : getMessage('APasswordResetEmailWillBeSentToYourInboxShortly');
  MessageBox.alert(getMessage('Success'), sent);
}
