/*
 * Draws the list of session surveys, with a `SessionSurveysModel` made for the card deciding which
 * rows there are and what a tap does.
 */
import type { Card } from '../../../navigation/cards/Card';
import { useModel } from '../../../navigation/cards/useModel';
import { ListCard } from '../../../subjects/lists/ListCard';
import { SessionRow } from '../sessions/SessionFacts';
import { SessionSurveysModel } from './SessionSurveysModel';

export function SessionSurveysCard({ card }: { card: Card }) {
  const model = useModel(card, () => new SessionSurveysModel(card));
  return <ListCard model={model} row={SessionRow} class="sessionSurveyList" rowClass="sessionSurvey" />;
}
