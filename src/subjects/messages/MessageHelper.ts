import { getMessage } from '../../core/app';
import { loggedIn } from '../../core/attendee';
import { getMobileAppPreferences } from '../../core/event';
import type { Message } from '../../data/records/social';

/** Letters that go through the platform: to a contact, or to the organiser. */

/** Whether the people of this type of component, such as "Sponsors", can be written to. */
export function offersMessages(componentType: string) {
  const enabled = String(getMobileAppPreferences()?.EnableMessaging ?? '');
  return loggedIn() && (componentType === 'Messages' || enabled === 'All' || enabled.includes(componentType));
}

/** Two subjects are the platform's marks, not anybody's words. */
export function subjectOf({ Subject }: Message) {
  if (Subject === 'Attendee App Message') return null;
  return Subject === 'Organizer App Message' ? getMessage('OrganizerAppMessage') : Subject;
}
