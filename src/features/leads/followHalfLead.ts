import { followDraft } from '../../data/drafts';
import type { SurveyForm } from '../../subjects/surveys/SurveyForm';
import type { Answers } from './joinAnswers';

/**
 * Like the form's own `follow`, but what was changed stays a change to the answers of then. Otherwise it would take back
 * what colleagues have answered since.
 */
export const followHalfLead = (form: SurveyForm, draft: string) =>
  followDraft<{ changes: Answers; before: Answers }>(draft, {
    current: () => (form.isChanged ? { changes: form.changes(), before: form.before } : null),
    restore({ changes, before }) {
      const values = { ...changes, ...form.changes() };
      for (const name of Object.keys(changes)) form.before[name] = before[name] ?? null;
      for (const field of form.fields) field.restore(values);
    },
  });
