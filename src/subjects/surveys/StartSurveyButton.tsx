import { getMessage } from '../../core/app';
import { nowInSteps } from '../../core/time/now';
import type { Place } from '../../navigation/Place';
import { checkMayAnswer } from './checkMayAnswer';
import type { ExitSurvey } from './ExitSurvey';
import { surveyOf } from './submission/surveyOf';
import { isSubmitted, type SurveyedItem } from './submissions';

interface Props {
  item: SurveyedItem;
  place: Place;
  /** Of a session's page: when it is due, it comes in place of the survey's page. */
  exitSurvey?: ExitSurvey;
}

/** From the session's beginning until the attendee has answered. */
export function StartSurveyButton({ item, place, exitSurvey }: Props) {
  const hasBegun = Boolean(item.EventTimeZoneStartDate) && Number(item.EventTimeZoneStartDate) <= nowInSteps();
  if (!surveyOf(item) || !hasBegun || isSubmitted(item)) return null;
  async function start() {
    if (!(await checkMayAnswer()) || exitSurvey?.checkSessionSurvey()) return;
    place.push('startSurvey', { item });
  }
  return (
    <button type="button" class="nicButtonMajor startSurveyButton" onClick={start}>
      {getMessage('StartSurvey', 'Start Survey')}
    </button>
  );
}
