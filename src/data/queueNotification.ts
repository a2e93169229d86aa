import { getAppConfiguration } from '../core/app';
import { logFailure } from '../core/log';
import { putMessage } from './cloud/putMessage';

/**
 * Has the platform push a message to the phones of another attendee, whose contact id is the tag. Whether it
 * arrives is no concern of the caller's.
 */
export async function queueNotification(message: string, tag: string, componentId: string, itemId: string) {
  const { UserDetails: sender, TenantAlias: tenantAlias } = getAppConfiguration() ?? {};
  if (!sender) return;
  const request = { message, tag, componentId, itemId, tenantAlias, contactId: sender.Id };
  await putMessage('Notifications', sender, request).catch((error) => logFailure('Sending a push', error));
}
