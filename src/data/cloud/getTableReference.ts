import { getAppConfiguration } from '../../core/app';

/** The name of the event's own table for one purpose, such as "fav". Containers have the same in lower case. */
export function getTableReference(prefix: string): string {
  const configuration = getAppConfiguration();
  if (!configuration) throw new Error('No event to name a table after');
  const { TenantAlias, MobileAppPreferences } = configuration;
  return prefix + TenantAlias + MobileAppPreferences.EventId.replaceAll('-', '');
}
