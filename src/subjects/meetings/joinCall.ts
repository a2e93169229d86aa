/*
 * Turns a call in the meeting hub into the settings of a shared room. The room's id is both its
 * name and the invitation's target, so guests who are asked in later come to the same room.
 */
import { getMyContactId } from '../../core/attendee';
import { QuenvoCollector } from '../../data/collectors/QuenvoCollector';
import * as rest from '../../data/rest';
import { getMeetingHubContacts } from '../contacts/contacts';
import { getMyAppearance, nameOf } from '../people/appearance';
import type { RoomSettings } from '../rooms/RoomSettings';
import { openRoom } from '../rooms/TwilioRoomHelper';

interface Call extends Pick<RoomSettings, 'audioOnly' | 'onHangupButtonTap' | 'onOver' | 'listeners'> {
  /**
   * Goes unchanged into the token request, the room's name and the invitation: the three must
   * agree.
   */
  roomId: string;
  /** Whom the attendee is to meet there. */
  partnerId?: string;
}

/** Opens the room of a call in the meeting hub. */
export function joinCall({ roomId, partnerId, ...settings }: Call) {
  const contactId = getMyContactId();
  const json = JSON.stringify({ contactId, displayName: nameOf(getMyAppearance()), roomId });
  return openRoom({
    // The token is requested only when this function is called, with the name and ids as they were
    // on joining. It is undefined if the reply holds none.
    roomToken: async () =>
      (await rest.get<{ roomToken?: string }>('Component/GetMeetingHubRoomToken', { json })).roomToken,
    roomName: roomId,
    itemId: 'meetingHubTwilioRoom',
    roomType: 'call',
    roomTitle: '\u00a0',
    showParticipantsAsTitle: true,
    context: QuenvoCollector.quenvoContexts.meetingHub,
    contextId: contactId,
    expectedContactId: partnerId,
    roomInvitation: {
      contactsSource: async () => [...(await getMeetingHubContacts()).values()],
      invitedAttendeeRoomId: roomId,
      type: 'MeetingHubCall',
      itemId: contactId,
    },
    ...settings,
  });
}
