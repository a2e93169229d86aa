import { getMyContactId } from '../attendee';
import { send, whenConnected } from './VirtualAttendeeConnectionHelper';

/**
 * An attendee's devices tell each other that something was changed, never what: whoever hears it reads anew. The platform
 * passes one message between them, and it carries the name of the stars.
 */

export const ownDevices = () => `favoriteItems_${getMyContactId()}`;

export const tellOwnDevices = () =>
  whenConnected(() => send('favoriteItemsUpdated', { groupId: ownDevices(), itemId: '', enabled: true, itemType: '' }));
