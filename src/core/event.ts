import { getAppConfiguration } from './app';

/** What the organiser has set up. */

export const getMobileAppPreferences = () => getAppConfiguration()?.MobileAppPreferences;
export const getEventId = () => getMobileAppPreferences()?.EventId ?? '';
/** Switches everything that calls by video. */
export const QuenvoEnabled = () => Boolean(getMobileAppPreferences()?.EnableQuenvo);

export function getComponent(componentId: string) {
  return getAppConfiguration()?.MobileAppComponents.find(({ Id }) => Id === componentId);
}

/** The component of the meeting hub, if the event has one. The others of its type only list exchanged cards. */
export const getMeetingHub = () =>
  getAppConfiguration()?.MobileAppComponents.find(
    ({ Type, ComponentDataField }) => Type === 'ScanContacts' && ComponentDataField === 'MeetingHubContacts',
  );
