import { getMyContactId } from '../../../core/attendee';
import { recall, remember } from '../../../core/remember';
import type { Answer, SurveyForm } from '../SurveyForm';
import type { SurveyedItem } from '../submissions';

/** Answers that haven't been sent are there again at the next opening, from wherever the survey is opened. */

const keyOf = ({ Id, AgendaItemId }: SurveyedItem) => `surveyDraft-${getMyContactId()}-${AgendaItemId ?? Id}`;

export function readDraft(item: SurveyedItem): Answer[] {
  const values = recall<ReturnType<SurveyForm['values']>>(keyOf(item)) ?? {};
  return Object.entries(values).map(([questionId, value]) => ({ questionId, value }));
}

export const keepDraft = (item: SurveyedItem, json: string) => remember(keyOf(item), json);

export const dropDraft = (item: SurveyedItem) => localStorage.removeItem(keyOf(item));
