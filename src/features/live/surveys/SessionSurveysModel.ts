import { signal } from '@preact/signals';
import { h } from 'preact';
import type { SessionSurvey } from '../../../data/records/live';
import { SessionSurveys } from '../../../data/stores/stores';
import type { Card } from '../../../navigation/cards/Card';
import { ListModel } from '../../../subjects/lists/ListModel';
import { isSubmitted } from '../../../subjects/surveys/submissions';
import { isHeading } from '../sessions/SessionFacts';
import { SessionStore } from '../sessions/SessionStore';
import { hasBegun } from '../sessions/timeWindows';
import { SessionSurveyPage } from './SessionSurveyPage';

/** How soon the survey of a session that has just begun is listed. */
const TICK_MS = 10_000;

/** The surveys of the sessions that have begun, until they are answered. */
export class SessionSurveysModel extends ListModel<SessionSurvey> {
  private readonly now = signal(Date.now());
  private clock: ReturnType<typeof setInterval> | undefined;

  constructor(card: Card) {
    super(card, new SessionStore(SessionSurveys, card.component.Id));
    this.endings.push(this.store.followDevice());
    this.store.filter('open', (row) => hasBegun(row, this.now.value) && !isSubmitted(row));
  }

  override onShow() {
    const tick = () => {
      this.now.value = Date.now();
    };
    this.onHide();
    tick();
    this.clock = setInterval(tick, TICK_MS);
    return super.onShow();
  }

  override onHide() {
    clearInterval(this.clock);
  }

  override onTap(row: SessionSurvey) {
    if (!isHeading(row)) this.card.stack.push(() => h(SessionSurveyPage, { row, card: this.card }));
  }
}
