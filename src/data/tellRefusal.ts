import { getMessage } from '../core/app';
import { loggedIn } from '../core/attendee';
import { logFailure } from '../core/log';
import * as MessageBox from '../core/MessageBox';
import { type Report, tellFailure } from '../core/waiting/underMask';
import { isUnsettled } from './askOrFind';
import { isSessionRefused, signInAgain } from './endSession';
import { RestFailure } from './rest';

/**
 * Like `tellFailure`, for a request: when no answer came in time, when it may have worked all the same, or when the
 * platform no longer knows the attendee, they are told that instead of the text.
 */
export function tellRefusal(report: Report, failure: unknown) {
  if (offersSignIn(failure)) return logFailure(report.what, failure);
  if (isUnsettled(failure)) return tellNoAnswer(report, failure);
  if (!(failure instanceof RestFailure && failure.timedOut)) return tellFailure(report, failure);
  logFailure(report.what, failure);
  MessageBox.alert(getMessage('Timeout', 'Timeout'), getMessage('TheServerTimedOut', 'The server timed out'));
}

export function tellNoAnswer({ what }: Report, failure: unknown) {
  logFailure(what, failure);
  const text = getMessage('MayHaveArrived', 'What you have sent may have arrived all the same.');
  MessageBox.alert(getMessage('NoAnswer', 'No Answer'), text);
}

/** Whether the platform has ended the session. Then another try would be refused too, and a box leads to the sign-in. */
export function offersSignIn(failure: unknown) {
  if (!isSessionRefused(failure) || !loggedIn()) return false;
  const text = getMessage('SignInAgainText', 'You have been signed out. Whatever you were writing is kept for you.');
  const options = { noButtonText: getMessage('NotNow', 'Not Now'), yesButtonText: getMessage('LogIn', 'Login') };
  MessageBox.confirm(getMessage('SignInAgain', 'Please sign in again'), text, options).then((isReady) => {
    if (isReady) signInAgain();
  });
  return true;
}
