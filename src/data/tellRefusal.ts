import { getMessage } from '../core/app';
import { logFailure } from '../core/log';
import * as MessageBox from '../core/MessageBox';
import { type Report, tellFailure } from '../core/waiting/underMask';
import { RestFailure } from './rest';

/** Like `tellFailure`, for a request: when no answer came in time, the attendee is told that instead of the text. */
export function tellRefusal(report: Report, failure: unknown) {
  if (!(failure instanceof RestFailure && failure.timedOut)) return tellFailure(report, failure);
  logFailure(report.what, failure);
  MessageBox.alert(getMessage('Timeout', 'Timeout'), getMessage('TheServerTimedOut', 'The server timed out'));
}
