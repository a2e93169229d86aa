import { getMessage } from '../../core/app';
import * as MessageBox from '../../core/MessageBox';
import { post } from '../../data/rest';
import type { SurveyForm } from '../surveys/SurveyForm';

/** Who answers whose questions, and on what occasion. */
export interface Lead {
  exhibitionId: string;
  contactId: string;
  /** "UnattendedSession" or "UnattendedExhibitor" when attendees answer for themselves. */
  responseType?: string;
  sessionId?: string;
  /** Of earlier answers that these replace. */
  leadManagementResponseId?: string;
}

/** The platform gets every field, an empty one too. */
const NOTHING_MORE = { responseType: '', sessionId: '', leadManagementResponseId: '' };

const TIMEOUT_MS = 60_000;
const MISSING_ANSWER = "Looks like you're missing the answer to one or more mandatory questions marked with";

/** Answers whether everything is answered that has to be. If not, the form shows what is missing. */
export function checkAnswers(form: SurveyForm) {
  if (form.checkMandatory()) return true;
  const text = getMessage('ScanLeadMissingAnswerMessage', MISSING_ANSWER);
  MessageBox.alert(getMessage('Oops', 'Oops'), `${text} <span style="color: var(--danger)">*</span>`);
  return false;
}

/** `responseValues`: what the form holds, as JSON text. */
export const postLeadResponse = (lead: Lead, responseValues: string) =>
  post(
    'Component/SubmitLeadResponse',
    { ...NOTHING_MORE, ...lead, responseValues },
    { timeout: TIMEOUT_MS, ignoreReply: true },
  );
