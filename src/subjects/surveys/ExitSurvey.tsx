import { getMessage } from '../../core/app';
import { loggedIn } from '../../core/attendee';
import { getMobileAppPreferences } from '../../core/event';
import { currentTimeIsAfter } from '../../core/time/DateHelper';
import type { Sheet } from '../../ui/layers/Sheet';
import type { PageStack } from '../../ui/pages/PageStack';
import { getToast } from '../notices/ToastHelper';
import { SessionSurvey } from './SessionSurvey';
import { isBeingSent } from './submission/submitSurvey';
import { surveyOf } from './submission/surveyOf';
import { isSubmitted, recordSubmission, type SurveyedItem } from './submissions';

/** Until the sheet has slid away. */
const CLOSING_MS = 500;

/** Asks somebody who has joined a session how it was, as they leave its page. Each such page has one. */
export class ExitSurvey {
  private surveySession: SurveyedItem | null = null;
  private sheet: Sheet | null = null;
  private closing: ReturnType<typeof setTimeout> | undefined;

  /** At every join. */
  arm(session: SurveyedItem) {
    if (loggedIn()) this.surveySession = session;
  }

  /** For the page's `mayLeave`. The step back that it refuses is taken when the survey is over. */
  mayLeave(stack: PageStack) {
    const page = stack.top;
    return !this.checkSessionSurvey(() => stack.top === page && stack.back());
  }

  /** Opens the survey if it is due. True while it is open: the caller does nothing more. */
  checkSessionSurvey(afterwards?: () => void) {
    if (this.sheet) return true;
    if (!this.surveySession || !isDue(this.surveySession)) return false;
    this.showPopupSurvey(this.surveySession, afterwards);
    return true;
  }

  dispose() {
    clearTimeout(this.closing);
    this.sheet?.destroy();
    this.sheet = null;
    this.surveySession = null;
  }

  private showPopupSurvey(session: SurveyedItem, afterwards?: () => void) {
    const close = () => {
      this.sheet?.hide();
      clearTimeout(this.closing);
      this.closing = setTimeout(() => {
        this.dispose();
        afterwards?.();
      }, CLOSING_MS);
    };
    const skip = () => {
      // Not its other id: a list of surveys that knows the session by that one goes on offering it. What is being sent
      // is offered again if it doesn't arrive.
      if (!isBeingSent(session)) recordSubmission({ Id: session.Id });
      close();
    };
    this.sheet = getToast({
      title: getMessage('Survey', 'Survey'),
      headerIconClass: 'fas fa-list',
      hideCloseButton: true,
      tall: true,
      onClose: skip,
      content: () => <SessionSurvey item={session} onSubmitSuccess={close} onSubmitFailure={close} onSkip={skip} />,
    });
    this.sheet.show();
  }
}

function isDue(session: SurveyedItem) {
  if (!getMobileAppPreferences()?.EnableAutoSessionSurvey || !surveyOf(session) || isSubmitted(session)) return false;
  return currentTimeIsAfter(session.StartDateTimeUtc);
}
