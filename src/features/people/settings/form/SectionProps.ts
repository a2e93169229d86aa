/*
 * What each section of the settings form is handed: the model that takes the changes, the
 * attendee's record and the current choices.
 */
import type { UserDetails } from '../../../../core/records';
import type { Choices } from '../consent';
import type { SettingsModel } from '../SettingsModel';

export interface SectionProps {
  model: SettingsModel;
  attendee: UserDetails;
  choices: Choices;
}
