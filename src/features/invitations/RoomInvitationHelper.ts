import { dnd, getMyContactId } from '../../core/attendee';
import { getEventId } from '../../core/event';
import { hearOwnDevices } from '../../core/hub/ownDevices';
import { follow } from '../../core/hub/VirtualAttendeeConnectionHelper';
import { textOf } from '../../core/outsideData';
import { invitationFor } from './RoomInvitationData';

/**
 * From the sign-in on: others can invite the attendee into a video room. All invitations of the event go to one group, and
 * each names those whom it is for.
 */
export function connectSignalR() {
  follow({
    groupId: `attendeeRoomInvitation_${getEventId()}`,
    on: {
      async attendeeRoomInvitation({ Data }) {
        const invitation = invitationFor(getMyContactId(), Data);
        if (invitation && !dnd()) (await import('./InvitationToast')).showRoomInvitation(invitation);
      },
    },
  });
  hearOwnDevices('RoomInvitationAnswered', async ({ id }) =>
    (await import('./InvitationToast')).takeBackInvitation(textOf(id)),
  );
}
