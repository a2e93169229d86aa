/*
 * Lists session surveys for a card and opens the one that is tapped. The `SessionStore` supplies
 * the rows with the programme's times, and the filter narrows them by time and by submission.
 */
import { h } from 'preact';
import { nowInSteps } from '../../../core/time/now';
import type { SessionSurvey } from '../../../data/records/live';
import { SessionSurveys } from '../../../data/stores/stores';
import type { Card } from '../../../navigation/cards/Card';
import { ListModel } from '../../../subjects/lists/ListModel';
import { checkMayAnswer } from '../../../subjects/surveys/checkMayAnswer';
import { isSubmitted } from '../../../subjects/surveys/submissions';
import { SessionStore } from '../sessions/SessionStore';
import { hasBegun } from '../sessions/timeWindows';
import { SessionSurveyPage } from './SessionSurveyPage';

/** The surveys of the sessions that have begun, until they are answered. */
export class SessionSurveysModel extends ListModel<SessionSurvey> {
  constructor(card: Card) {
    super(card, new SessionStore(SessionSurveys, card.component.Id));
    this.endings.push(this.store.followDevice());
    // Unlike `isInProgress` this has no upper limit: a survey stays listed long after its session,
    // until it is submitted.
    this.store.filter('open', (row) => hasBegun(row, nowInSteps()) && !isSubmitted(row));
  }

  override async onTap(row: SessionSurvey) {
    // The page is pushed only after the check has said yes; otherwise the list stays as it is.
    if (await checkMayAnswer()) this.card.stack.push(() => h(SessionSurveyPage, { row, card: this.card }));
  }
}
