import { getAppConfiguration } from '../../core/app';
import { getUserDetails } from '../../core/attendee';
import { CloudTable } from './CloudTable';

/**
 * The event's own table for one purpose, such as "fav". It lies where the attendee's record says, unless another
 * record names the place. Throws when the platform has given no access.
 */
export function eventTable<Columns extends object>(
  prefix: string,
  SasToken: string | null | undefined,
  storage: { TableStorageUri?: string | null } | null = getUserDetails(),
) {
  const TableStorageUri = storage?.TableStorageUri;
  if (!TableStorageUri || !SasToken) throw new Error(`The platform gives no access to the table "${prefix}"`);
  return new CloudTable<Columns>({ TableStorageUri, TableName: getTableReference(prefix), SasToken });
}

/** The name of the event's own table for one purpose, such as "fav". Containers have the same in lower case. */
export function getTableReference(prefix: string): string {
  const configuration = getAppConfiguration();
  if (!configuration) throw new Error('No event to name a table after');
  const { TenantAlias, MobileAppPreferences } = configuration;
  return prefix + TenantAlias + MobileAppPreferences.EventId.replaceAll('-', '');
}
