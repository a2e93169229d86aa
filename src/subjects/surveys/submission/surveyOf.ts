/*
 * Looks up the survey configuration that an item's `SessionSurveyId` names, and gives undefined
 * when the item has no such id, the configuration isn't there or nothing matches.
 */
import { getAppConfiguration } from '../../../core/app';
import type { SurveyConfiguration } from '../../../data/records/live';
import type { SurveyedItem } from '../submissions';

export function surveyOf({ SessionSurveyId }: SurveyedItem) {
  const isTheOne = (survey: unknown): survey is SurveyConfiguration =>
    survey instanceof Object && 'SurveyConfigurationId' in survey && survey.SurveyConfigurationId === SessionSurveyId;
  return SessionSurveyId ? getAppConfiguration()?.SurveyConfigurations?.find(isTheOne) : undefined;
}
