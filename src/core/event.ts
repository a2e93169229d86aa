import { getAppConfiguration } from './app';

/** What the organiser has set up. */

export const getMobileAppPreferences = () => getAppConfiguration()?.MobileAppPreferences;
export const getEventId = () => getMobileAppPreferences()?.EventId ?? '';
/** Switches everything that calls by video. */
export const QuenvoEnabled = () => Boolean(getMobileAppPreferences()?.EnableQuenvo);

export function getComponent(componentId: string) {
  return getAppConfiguration()?.MobileAppComponents.find(({ Id }) => Id === componentId);
}
