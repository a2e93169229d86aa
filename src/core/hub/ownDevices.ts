import { getMyContactId } from '../attendee';
import { send, whenConnected } from './VirtualAttendeeConnectionHelper';

/**
 * An attendee's devices tell each other that something was changed, never what: whoever hears it reads anew. Only what
 * the platform doesn't keep is named. It passes one message between them, which carries the name of the stars.
 */

export const ownDevices = () => `favoriteItems_${getMyContactId()}`;

export const tellOwnDevices = ({ itemId, itemType } = { itemId: '', itemType: '' }) =>
  whenConnected(() => send('favoriteItemsUpdated', { groupId: ownDevices(), itemId, enabled: true, itemType }));
