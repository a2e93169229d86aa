import { getMyContactId } from '../attendee';
import { follow, send } from './VirtualAttendeeConnectionHelper';

/**
 * An attendee's devices tell each other that something was changed, never what: whoever hears it reads anew. Only what
 * the platform doesn't keep is named. It passes one message between them, which carries the name of the stars.
 */

export const ownDevices = () => `favoriteItems_${getMyContactId()}`;

/** As soon as there is a connection. */
export function tellOwnDevices({ itemId, itemType } = { itemId: '', itemType: '' }) {
  const stop = follow({
    async catchUp() {
      await send('favoriteItemsUpdated', { groupId: ownDevices(), itemId, enabled: true, itemType });
      stop();
    },
  });
}
