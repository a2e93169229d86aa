import { getMessage } from '../../core/app';
import { send } from '../../core/hub/VirtualAttendeeConnectionHelper';
import { logFailure } from '../../core/log';
import * as MessageBox from '../../core/MessageBox';
import { tellFailure } from '../../core/waiting/underMask';
import type { Person } from '../../data/records/people';
import { findContact } from '../../subjects/contacts/contacts';
import { underOwnName } from '../../subjects/contacts/underOwnName';
import { beginMeeting } from '../../subjects/exhibitionMeetings/beginMeeting';
import { awaitToken, requestToken } from '../../subjects/exhibitionMeetings/exhibitionMeetings';
import { openMeetingRoom } from '../../subjects/exhibitionMeetings/openMeetingRoom';
import { joinCall } from '../../subjects/meetings/joinCall';
import { joinMeeting } from '../../subjects/meetings/PreScheduledMeetingHelper';
import { getMyAppearance, nameOf } from '../../subjects/people/appearance';
import type { Room } from '../../subjects/rooms/Room';
import { escapeHtml } from '../../ui/Markup';
import type { RoomInvitationData } from './RoomInvitationData';

export function inviterOf({ requestingContact }: RoomInvitationData): Person {
  const { contactId, displayName, organization, photoUri } = requestingContact;
  return underOwnName({ Id: contactId, FirstName: displayName, Organization: organization, Photo: photoUri });
}

export function acceptInvitation(invitation: RoomInvitationData) {
  if (invitation.type === 'Exhibition') acceptExhibitionInvitation(invitation);
  if (invitation.type === 'PreScheduledMeeting') joinMeeting(invitation.preScheduledMeeting);
  if (invitation.type === 'MeetingHubCall') acceptMeetingHubCallInvitation(invitation);
}

/** The meeting is running at the stand: nobody there has to accept the attendee any more. */
function acceptExhibitionInvitation({ itemId, roomSid, exhibitor }: RoomInvitationData) {
  openMeetingRoom({
    exhibitionId: itemId,
    organization: exhibitor.organization,
    async roomToken(cancelled) {
      await beginMeeting(itemId, 'accepted', 'video');
      cancelled.throwIfAborted();
      await requestToken(itemId, roomSid);
      return awaitToken(itemId, cancelled);
    },
  });
}

/** Only the meeting hub's contacts call each other. */
async function acceptMeetingHubCallInvitation(invitation: RoomInvitationData) {
  if (await findContact(invitation.requestingContact.contactId)) return joinOthers(invitation);
  const text = getMessage('UnableToMakeConnection', 'Unable to make Connection');
  tellFailure({ what: 'Joining a call', text }, 'The inviter is not in the meeting hub');
}

/** A guest has nobody to wait for: the call is over when the others have gone, which may be before the guest comes. */
function joinOthers(invitation: RoomInvitationData) {
  const { invitedAttendeeRoomId: roomId, audioOnly } = invitation;
  let hasMet = false;
  joinCall({ roomId, audioOnly, listeners: { participantsChange } });

  function participantsChange(room: Room, present: readonly unknown[]) {
    if (present.length > 0) hasMet = true;
    else if (room.hangUp() && !hasMet) {
      const text = `${nameOf(inviterOf(invitation))} ${getMessage('HasLeftTheCall', 'has left')}`;
      MessageBox.alert(null, escapeHtml(text));
    }
  }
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
