import { getMessage } from '../../core/app';
import { isOnline } from '../../core/offline/connection';
import { underBriefMask } from '../../core/waiting/underMask';
import { endDraft } from '../../data/drafts';
import { confirmSecond, isUnanswered, sendWithoutKey, tellFailedTry } from '../../data/unanswered';
import type { SurveyForm } from '../surveys/SurveyForm';
import { checkAnswers, type Lead, postLeadResponse } from './LeadManagementHelper';

/** What the attendee wants to know from a company, by stand and session. */
export const requestAt = ({ exhibitionId, sessionId = '' }: Pick<Lead, 'exhibitionId' | 'sessionId'>) =>
  `information-${exhibitionId}-${sessionId}`;

/** Answers whether the company has the request. If not, the attendee has been told and the form is as it was. */
export async function requestInformation(form: SurveyForm, lead: Lead) {
  const name = requestAt(lead);
  if (!checkAnswers(form) || !(await mayAsk(name))) return false;
  try {
    if (!isOnline()) throw new Error('Offline');
    const [values, changes] = [JSON.stringify(form.values()), form.changes()];
    await underBriefMask(() => sendWithoutKey(name, () => postLeadResponse(lead, values)));
    await endDraft(name, changes);
    return true;
  } catch (failure) {
    const text = getMessage('UnableToSubmitAThisTime', 'Unable to submit at this time');
    tellFailedTry({ what: 'Asking for information', text }, failure);
    return false;
  }
}

async function mayAsk(name: string) {
  const text = 'Your last request got no answer, but it may have arrived. Send this one anyway?';
  return !(await isUnanswered(name)) || confirmSecond(getMessage('RequestMayHaveArrived', text));
}
