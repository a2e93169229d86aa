import { getAppConfiguration } from '../../../core/app';
import * as rest from '../../../data/rest';
import type { Answer } from '../../../subjects/surveys/SurveyForm';
import type { AttendeeAppConsentData } from './consent';

export async function getAttendeeAppConsent(componentId: string) {
  const ask = () => rest.get<AttendeeAppConsentData | null>('Component/GetAttendeeAppConsent', { componentId });
  const reply = await rest.withSecondTry(ask);
  if (typeof reply !== 'object' || !reply) throw new Error('A reply without the consent');
  return reply;
}

/** Fails unless the reply is understood: taking it for "no answers" would blank them at the next save. */
export async function getProfileAnswers(surveyId: string): Promise<Answer[]> {
  const { response } = JSON.parse(await rest.get<string>('Component/GetProfileAnswers', { surveyId }));
  const answers = response?.answers ?? [];
  if (response === undefined || !Array.isArray(answers)) throw new Error('A reply without the answers');
  return answers;
}

/** Whether the platform is new enough for a request form that `version` brought. */
const isMinServerVersion = (version: number) =>
  Number.parseFloat(String(getAppConfiguration()?.ServerVersion)) >= version;

/** Answers whether the platform has taken them. */
export async function updateContactSettings(settings: object, answers: object | null) {
  const send = isMinServerVersion(1) ? rest.post : rest.get;
  const form = { json: JSON.stringify(settings), answersJson: answers && JSON.stringify(answers) };
  const reply = await send<{ Success?: boolean } | null>('Component/UpdateContactSettings', form);
  return reply?.Success === true;
}
