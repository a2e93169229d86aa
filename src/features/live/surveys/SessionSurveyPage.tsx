/*
 * Shows one session's survey under the session's header. Both a submitted survey and a skipped one
 * lead back to the list, but only after submitting may the app go on to its first tab. Skipping is
 * offered only if the row has `EnableNotNow`.
 */
import { getMessage } from '../../../core/app';
import { getMobileAppPreferences } from '../../../core/event';
import type { SessionSurvey as Row } from '../../../data/records/live';
import type { Card } from '../../../navigation/cards/Card';
import { hasHomeCard } from '../../../navigation/entries/entries';
import { tabpanel } from '../../../navigation/Main';
import { SessionSurvey } from '../../../subjects/surveys/SessionSurvey';
import { Page } from '../../../ui/pages/Pages';
import { SessionHeader } from '../sessions/SessionFacts';

export function SessionSurveyPage({ row, card }: { row: Row; card: Card }) {
  const toList = () => card.stack.reset();

  function onSubmitSuccess() {
    const preferences = getMobileAppPreferences();
    toList();
    // Someone who has already gone to another card isn't pulled away from it. `peek` reads the
    // signals without following them.
    if (card.shown.peek() && preferences && hasHomeCard(preferences)) tabpanel.peek()?.showFirst();
  }

  return (
    <Page title={getMessage('Details') ?? ''}>
      <div class="surveyPage">
        <SessionHeader session={row} />
        <SessionSurvey
          item={row}
          withInstructions
          onSubmitSuccess={onSubmitSuccess}
          onSkip={row.EnableNotNow ? toList : undefined}
        />
      </div>
    </Page>
  );
}
