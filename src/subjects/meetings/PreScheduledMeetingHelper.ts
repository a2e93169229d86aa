import { getMyContactId } from '../../core/attendee';
import { recall, remember } from '../../core/remember';
import { QuenvoCollector } from '../../data/collectors/QuenvoCollector';
import * as rest from '../../data/rest';
import { readAttendees } from '../contacts/contacts';
import { getMyAppearance } from '../people/appearance';
import { openRoom } from '../rooms/TwilioRoomHelper';

const HANDLED = 'handledPreScheduledMeetingIds';

/** Opens the room of a meeting that the organiser has arranged. */
export function joinMeeting(meeting: { Id: string }) {
  const { Id } = meeting;
  storeHandledPreScheduledMeetingId(Id);
  return openRoom({
    roomToken: () => fetchToken(Id),
    roomName: Id,
    itemId: 'preScheduledMeetingTwilioRoom',
    roomType: 'call',
    roomTitle: '\u00a0',
    showParticipantsAsTitle: true,
    context: QuenvoCollector.quenvoContexts.prescheduledMeeting,
    contextId: getMyContactId(),
    roomInvitation: {
      contactsSource: readAttendees,
      invitedAttendeeRoomId: Id,
      type: 'PreScheduledMeeting',
      itemId: Id,
      preScheduledMeeting: meeting,
    },
  });
}

async function fetchToken(meetingId: string) {
  const { FirstName: firstName, LastName: lastName } = getMyAppearance();
  const json = JSON.stringify({ meetingId, firstName, lastName });
  return (await rest.get<{ token?: string }>('Component/GetPreScheduledMeetingRoomToken', { json })).token;
}

/** A meeting that has been joined is not announced any more. */
function storeHandledPreScheduledMeetingId(meetingId: string) {
  const handled = recall<string[]>(HANDLED) ?? [];
  remember(HANDLED, JSON.stringify([...new Set([...handled, meetingId])]));
}
