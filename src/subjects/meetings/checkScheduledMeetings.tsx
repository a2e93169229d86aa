import type { ReadonlySignal } from '@preact/signals';
import { getMessage } from '../../core/app';
import { carryOut } from '../../core/waiting/duties';
import { getAttendeeList } from '../../data/attendeeList';
import type { Meeting } from '../../data/records/meetings';
import { type Contact, toContact } from '../contacts/contacts';
import { Fact } from '../items/detailPieces';
import { type PersonNotice, showPersonNotice } from '../personNotices/PersonNotice';
import { getRoom } from '../rooms/TwilioRoomHelper';
import {
  answerStart,
  getHandledPreScheduledMeetingIds,
  isAnswered,
  storeHandledPreScheduledMeetingId,
} from './answeredStarts';
import { JoinText } from './MeetingStart';
import { joinMeeting } from './PreScheduledMeetingHelper';

/**
 * Of the meetings that the organiser has arranged and that are on, announces the first that this device hasn't, with
 * somebody whom the event knows. Those on which two attendees agree are the concern of `scheduledMeetings`.
 */
export async function checkScheduledMeetings(running: ReadonlySignal<readonly Meeting[]>) {
  const attendees = await getAttendeeList();
  const handled = getHandledPreScheduledMeetingIds();
  for (const { Id, ContactId } of running.peek()) {
    const party = attendees.get(ContactId ?? '');
    if (party && !handled.includes(Id)) return showScheduledMeetingLiveMessage(Id, toContact(party), running);
  }
}

/** While the attendee's room opens there is nothing to answer. When that fails, there is again. */
function showScheduledMeetingLiveMessage(id: string, person: Contact, running: ReadonlySignal<readonly Meeting[]>) {
  const isJoining = () => getRoom()?.roomSettings.roomName === id;
  const describe = () => {
    const meeting = running.value.find(({ Id }) => Id === id);
    return meeting && !isAnswered(id) && !isJoining() ? startOf(meeting, person) : null;
  };
  carryOut({ while: () => !isJoining(), run: () => showPersonNotice(id, describe) });
  storeHandledPreScheduledMeetingId(id);
}

const startOf = (meeting: Meeting, person: Contact): PersonNotice => ({
  title: getMessage('MeetingStartingNow', 'Meeting Starting Now'),
  headerIconClass: 'fas fa-user',
  person,
  hideCloseButton: true,
  children: meeting.TableName && <Fact icon="fas fa-map-marker-alt">{meeting.TableName}</Fact>,
  answers: [
    { text: <JoinText />, look: meeting.TableName ? 'minor' : 'major', onTap: () => void joinMeeting(meeting) },
    { text: getMessage('Ignore', 'Ignore'), look: 'minor', onTap: () => answerStart(meeting.Id) },
  ],
});
