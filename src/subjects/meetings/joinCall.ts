import { getMyContactId } from '../../core/attendee';
import { QuenvoCollector } from '../../data/collectors/QuenvoCollector';
import * as rest from '../../data/rest';
import { getMyAppearance, nameOf } from '../people/appearance';
import type { ContactRecord } from '../rooms/contacts';
import { openRoom } from '../rooms/TwilioRoomHelper';

interface Call {
  roomId: string;
  audioOnly?: boolean;
  /** The meeting hub's contacts. */
  contactsSource: readonly ContactRecord[];
  onHangupButtonTap?(): unknown;
}

/** Opens the room of a call in the meeting hub. */
export function joinCall({ roomId, audioOnly, contactsSource, onHangupButtonTap }: Call) {
  const contactId = getMyContactId();
  const json = JSON.stringify({ contactId, displayName: nameOf(getMyAppearance()), roomId });
  return openRoom({
    roomToken: async () =>
      (await rest.get<{ roomToken?: string }>('Component/GetMeetingHubRoomToken', { json })).roomToken,
    roomName: roomId,
    itemId: 'meetingHubTwilioRoom',
    roomType: 'call',
    roomTitle: '\u00a0',
    showParticipantsAsTitle: true,
    context: QuenvoCollector.quenvoContexts.meetingHub,
    contextId: contactId,
    audioOnly,
    roomInvitation: { contactsSource, invitedAttendeeRoomId: roomId, type: 'MeetingHubCall', itemId: contactId },
    onHangupButtonTap,
  });
}
