import { getMessage } from '../../core/app';
import { getToast } from '../../subjects/notices/ToastHelper';
import { Portrait } from '../../subjects/people/Portrait';
import { Icon } from '../../ui/Icon';
import type { Sheet } from '../../ui/layers/Sheet';
import { blockTaps } from '../../ui/screen';
import { acceptInvitation, sendDeclinedMessage } from './answers';
import type { RoomInvitationData } from './RoomInvitationData';
import './InvitationToast.css';

/** It stays until it is answered. */
export function showRoomInvitation(invitation: RoomInvitationData) {
  getToast({
    title: getMessage('RequestToJoinLiveMeeting', 'Request to Join Live Meeting'),
    headerIconClass: 'fas fa-user',
    hideCloseButton: true,
    content: (toast) => <Invitation invitation={invitation} toast={toast} />,
  }).show();
}

function Invitation({ invitation, toast }: { invitation: RoomInvitationData; toast: Sheet }) {
  const { displayName, organization, photoUri } = invitation.requestingContact;
  const answer = (how: (invitation: RoomInvitationData) => unknown) => () => {
    if (toast.state.peek() !== 'shown') return;
    toast.hide();
    blockTaps();
    how(invitation);
  };
  return (
    <div class="invitationToast">
      <p class="greyFont">
        {getMessage('YouHaveBeenInvitedToJoinALiveCallBy', 'You have been invited to join a live call by')}
      </p>
      <div class="invitationToast__inviter">
        <Portrait class="avatarIcon" size={45} photo={photoUri} initials="" />
        <p>
          <bdi class="attendeeHeading">{displayName}</bdi>
          <bdi class="font14 greyFont">{organization}</bdi>
        </p>
      </div>
      {invitation.note && <em dir="auto">{invitation.note}</em>}
      <div class="invitationToast__answers">
        <button type="button" class="invitationToast__decline" onClick={answer(sendDeclinedMessage)}>
          <Icon css="fas fa-phone-alt unstyledIcon" />
          {getMessage('Decline', 'Decline')}
        </button>
        <button type="button" onClick={answer(acceptInvitation)}>
          <Icon css="fas fa-phone-alt unstyledIcon" />
          {getMessage('Join', 'Join')}
        </button>
      </div>
    </div>
  );
}
