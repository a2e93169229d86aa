import { getMessage } from '../../core/app';
import { getMyContactId } from '../../core/attendee';
import { follow } from '../../core/hub/VirtualAttendeeConnectionHelper';
import * as MessageBox from '../../core/MessageBox';
import { currentTimeIsBetween } from '../../core/time/DateHelper';
import { secondsUntil } from '../../core/time/now';
import { instantOf } from '../../core/time/wallClock';
import { carryOut } from '../../core/waiting/duties';
import { QuenvoCollector } from '../../data/collectors/QuenvoCollector';
import type { Meeting } from '../../data/records/meetings';
import * as rest from '../../data/rest';
import { readAttendees } from '../contacts/contacts';
import { getMyAppearance } from '../people/appearance';
import type { Room } from '../rooms/Room';
import { openRoom, removeRoom } from '../rooms/TwilioRoomHelper';
import { answerStart } from './answeredStarts';

/** As much as a room needs to know of a meeting that the organiser has arranged. */
export type ArrangedMeeting = Pick<Meeting, 'Id' | 'StartDateTimeUtc' | 'EndDateTimeUtc' | 'ContactId'>;

export const canJoinMeeting = ({ StartDateTimeUtc, EndDateTimeUtc }: Omit<ArrangedMeeting, 'Id'>) =>
  currentTimeIsBetween(StartDateTimeUtc, EndDateTimeUtc);

/** Opens the meeting's room, which closes when the meeting's time is up or the organiser ends it. */
export function joinMeeting({ Id, StartDateTimeUtc, EndDateTimeUtc, ContactId }: ArrangedMeeting) {
  const secondsLeft = () => secondsUntil(instantOf(EndDateTimeUtc));
  const room = openRoom({
    roomToken: () => fetchToken(Id),
    roomName: Id,
    itemId: 'preScheduledMeetingTwilioRoom',
    roomType: 'call',
    roomTitle: '\u00a0',
    showParticipantsAsTitle: true,
    expectedContactId: ContactId ?? undefined,
    secondsLeft,
    onOver: (isElsewhere) => isElsewhere || tellEnd(),
    context: QuenvoCollector.quenvoContexts.prescheduledMeeting,
    contextId: getMyContactId(),
    roomInvitation: {
      contactsSource: readAttendees,
      invitedAttendeeRoomId: Id,
      type: 'PreScheduledMeeting',
      itemId: Id,
      // Not the whole record: what the attendee thinks of the meeting is not for those whom they invite.
      preScheduledMeeting: { Id, StartDateTimeUtc, EndDateTimeUtc },
    },
  });
  const isOpen = () => room.phase.value !== 'closed';
  carryOut({ while: () => room.phase.value === 'connected', run: () => answerStart(Id) });
  carryOut({ while: isOpen, run: () => followEnd(Id, room) });
  carryOut({ while: () => isOpen() && secondsLeft() < 1, run: () => removeRoom(room) });
  return room;
}

/** The message may come before the service ends the room, or never. Whichever is first is told. */
function followEnd(meetingId: string, room: Room) {
  const onEnded = ({ MeetingId }: { MeetingId: string }) => MeetingId === meetingId && room.hangUp(tellEnd);
  return follow({
    groupId: meetingId,
    on: { prescheduledMeetingEndedByUser: onEnded, prescheduledMeetingEndedAttendeeApp: onEnded },
  });
}

function tellEnd() {
  const text = getMessage('MeetingHasEnded', 'This meeting has ended');
  MessageBox.alert(getMessage('Meeting', 'Meeting'), text, { headingIcon: 'fas fa-user' });
}

async function fetchToken(meetingId: string) {
  const { FirstName: firstName, LastName: lastName } = getMyAppearance();
  const json = JSON.stringify({ meetingId, firstName, lastName });
  return (await rest.get<{ token?: string }>('Component/GetPreScheduledMeetingRoomToken', { json })).token;
}
