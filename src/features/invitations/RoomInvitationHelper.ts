import { dnd, getMyContactId } from '../../core/attendee';
import { getEventId } from '../../core/event';
import { follow } from '../../core/hub/VirtualAttendeeConnectionHelper';
import { membersOf, textOf } from '../../core/outsideData';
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
  follow({
    groupId: `meetingHubCall_${getMyContactId()}`,
    on: {
      async meetingHubCallMessage({ Data }) {
        const { fromContactId, callerContactId, roomId } = membersOf(Data);
        const isAnswered = fromContactId === getMyContactId() && callerContactId;
        if (isAnswered) (await import('./InvitationToast')).takeBackInvitation(textOf(roomId), textOf(callerContactId));
      },
    },
  });
}
