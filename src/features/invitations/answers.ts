import { getMessage } from '../../core/app';
import { send } from '../../core/hub/VirtualAttendeeConnectionHelper';
import { logFailure } from '../../core/log';
import { tellFailure } from '../../core/underMask';
import { getOtherContact } from '../../subjects/contacts/contacts';
import { joinCall } from '../../subjects/meetings/joinCall';
import { joinMeeting } from '../../subjects/meetings/PreScheduledMeetingHelper';
import { getMyAppearance, nameOf } from '../../subjects/people/appearance';
import { acceptExhibitionInvitation } from './exhibitionMeeting';
import type { RoomInvitationData } from './RoomInvitationData';

export function acceptInvitation(invitation: RoomInvitationData) {
  if (invitation.type === 'Exhibition') acceptExhibitionInvitation(invitation);
  if (invitation.type === 'PreScheduledMeeting') joinMeeting(invitation.preScheduledMeeting);
  if (invitation.type === 'MeetingHubCall') acceptMeetingHubCallInvitation(invitation);
}

/** Only the meeting hub's contacts call each other. */
async function acceptMeetingHubCallInvitation(invitation: RoomInvitationData) {
  const { invitedAttendeeRoomId: roomId, audioOnly, requestingContact } = invitation;
  if (await getOtherContact(requestingContact.contactId)) return joinCall({ roomId, audioOnly });
  const text = getMessage('UnableToMakeConnection', 'Unable to make Connection');
  tellFailure({ what: 'Joining a call', text }, 'The inviter is not in the meeting hub');
}

export async function sendDeclinedMessage({ type, roomSid }: RoomInvitationData) {
  const me = getMyAppearance();
  const displayName = nameOf(me);
  const data = JSON.stringify({
    title:
      type === 'MeetingHubCall'
        ? getMessage('GroupCallDeclined', 'Group Call Declined')
        : getMessage('MeetingDeclined', 'Meeting Declined'),
    content: `${displayName} ${getMessage('DeclinedToJoin', 'Declined to join')}`,
    status: 'Declined',
    type,
    contact: { displayName, organization: me.Organization, photoUri: me.Photo },
  });
  try {
    await send('roomMessage', { groupId: `roomMessage_${roomSid}`, data });
  } catch (error) {
    logFailure('Declining an invitation', error);
  }
}
