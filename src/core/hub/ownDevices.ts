import { getMyContactId, getUserDetails } from '../attendee';
import { membersOf } from '../outsideData';
import type { DeviceNews } from './hubEvents';
import { follow, send, whenConnected } from './VirtualAttendeeConnectionHelper';

/**
 * An attendee's devices tell each other what is done on one of them. The platform passes two messages between them, which
 * carry the names of the stars and of calls.
 */

export const ownDevices = () => `favoriteItems_${getMyContactId()}`;

/** Something that the platform keeps was changed, never what: whoever hears it reads anew. */
export const tellOwnDevices = () =>
  whenConnected(() => send('favoriteItemsUpdated', { groupId: ownDevices(), itemId: '', enabled: true, itemType: '' }));

/** For `follow`, in their group. The same message also tells of stars, which are named then. */
export const onToldByOwnDevices = (readAnew: () => unknown) => ({
  favoriteItemsUpdated: ({ ItemId: star }: Readonly<Record<string, unknown>>) => (star ? undefined : readAnew()),
});

const ownCalls = () => `meetingHubCall_${getMyContactId()}`;

/** What the platform doesn't keep. Throws when it can't be known to have passed it on. */
export function sendToOwnDevices(type: DeviceNews, fields: object) {
  const me = getMyContactId();
  return send('meetingHubCallMessage', {
    type,
    groupId: ownCalls(),
    data: JSON.stringify({ ...fields, fromContactId: me, toContactId: me }),
    contactToken: getUserDetails()?.ContactToken ?? '',
  });
}

export const hearOwnDevices = (type: DeviceNews, hear: (fields: Readonly<Record<string, unknown>>) => unknown) =>
  follow({
    groupId: ownCalls(),
    on: {
      meetingHubCallMessage({ Type, Data }) {
        const fields = membersOf(Data);
        if (Type === type && fields.fromContactId === getMyContactId()) return hear(fields);
      },
    },
  });
