import { getAppConfiguration } from './app';

/** What the organiser has set up. */

export const getMobileAppPreferences = () => getAppConfiguration()?.MobileAppPreferences;
export const getEventId = () => getMobileAppPreferences()?.EventId ?? '';
/** Switches everything that calls by video. */
export const QuenvoEnabled = () => Boolean(getMobileAppPreferences()?.EnableQuenvo);

export function getComponent(componentId: string) {
  return getAppConfiguration()?.MobileAppComponents.find(({ Id }) => Id === componentId);
}

/** The components of a type such as "Agenda", in the organiser's order. */
export const getComponentsOf = (type: string) =>
  getAppConfiguration()?.MobileAppComponents.filter(({ Type }) => Type === type) ?? [];

/** The component of the meeting hub, if the event has one. The others of its type only list exchanged cards. */
export const getMeetingHub = () =>
  getComponentsOf('ScanContacts').find(({ ComponentDataField }) => ComponentDataField === 'MeetingHubContacts');
