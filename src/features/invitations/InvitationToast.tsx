/*
 * Shows an invitation to a call as a notice with the buttons Decline and Join, and takes it back
 * once it has been answered elsewhere. Either button first tells the attendee's own devices and
 * then hands the invitation to the functions in `answers`.
 */
import { getMessage } from '../../core/app';
import { sendToOwnDevices } from '../../core/hub/ownDevices';
import { whenConnected } from '../../core/hub/VirtualAttendeeConnectionHelper';
import { showPersonNotice, takeBackNotice } from '../../subjects/personNotices/PersonNotice';
import { acceptInvitation, inviterOf, sendDeclinedMessage } from './answers';
import type { RoomInvitationData } from './RoomInvitationData';

/** It has been answered on another device of the attendee. */
export const takeBackInvitation = takeBackNotice;

/** It stays until it is answered. */
export function showRoomInvitation(invitation: RoomInvitationData) {
  const { note, roomSid, requestingContact } = invitation;
  // Built only from what the invitation carries, so each device of the attendee arrives at the
  // same id and the message about the answer finds the right notice there.
  const id = `invitation_${roomSid}_${requestingContact.contactId}`;
  // Sending is put off until there is a connection, and the answer itself doesn't wait for it.
  const tellAnswered = () => whenConnected(() => sendToOwnDevices('RoomInvitationAnswered', { id }));
  showPersonNotice(id, () => ({
    title: getMessage('RequestToJoinLiveMeeting', 'Request to Join Live Meeting'),
    headerIconClass: 'fas fa-user',
    text: getMessage('YouHaveBeenInvitedToJoinALiveCallBy', 'You have been invited to join a live call by'),
    person: inviterOf(invitation),
    size: 45,
    children: note && <em dir="auto">{note}</em>,
    hideCloseButton: true,
    answers: [
      {
        text: getMessage('Decline', 'Decline'),
        look: 'hangUp',
        onTap() {
          tellAnswered();
          sendDeclinedMessage(invitation); // Nobody waits until it has arrived.
        },
      },
      {
        text: getMessage('Join', 'Join'),
        look: 'pickUp',
        // Joining isn't awaited either; `acceptInvitation` returns nothing and deals with the
        // outcome itself.
        onTap() {
          tellAnswered();
          acceptInvitation(invitation);
        },
      },
    ],
  }));
}
