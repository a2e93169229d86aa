/*
 * Shows the survey of one item as a page of its own and goes back once it has been submitted.
 */
import { getMessage } from '../../../core/app';
import type { Place } from '../../../navigation/Place';
import { Page } from '../../../ui/pages/Pages';
import { SessionSurvey } from '../SessionSurvey';
import type { SurveyedItem } from '../submissions';

declare module '../../../navigation/pages' {
  interface NamedPages {
    startSurvey: { item: SurveyedItem };
  }
}

export function StartSurveyPage({ item, place }: { item: SurveyedItem; place: Place }) {
  // Goes back only while a page of this name is on top; otherwise it would close whatever the
  // attendee has opened since.
  const leave = () => place.stack.top?.named?.name === 'startSurvey' && place.stack.back();
  return (
    <Page title={getMessage('StartSurvey', 'Start Survey')}>
      <div class="surveyPage">
        <SessionSurvey item={item} onSubmitSuccess={leave} />
      </div>
    </Page>
  );
}
