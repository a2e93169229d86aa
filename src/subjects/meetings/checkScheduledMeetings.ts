import { getMessage } from '../../core/app';
import { getAttendeeList } from '../../data/attendeeList';
import type { Meeting } from '../../data/records/meetings';
import { type Contact, toContact } from '../contacts/contacts';
import { showPersonNotice, takeBackNotice } from '../personNotices/PersonNotice';
import {
  getHandledPreScheduledMeetingIds,
  joinMeeting,
  storeHandledPreScheduledMeetingId,
} from './PreScheduledMeetingHelper';

/**
 * Of the meetings that the organiser has arranged and that are on, announces the first that this device hasn't, with
 * somebody whom the event knows. Those on which two attendees agree are the concern of `scheduledMeetings`.
 */
export async function checkScheduledMeetings(running: readonly Meeting[]) {
  for (const id of getHandledPreScheduledMeetingIds()) {
    if (!running.some(({ Id }) => Id === id)) takeBackNotice(id);
  }
  const attendees = await getAttendeeList();
  const handled = getHandledPreScheduledMeetingIds();
  for (const meeting of running) {
    const party = attendees.get(meeting.ContactId ?? '');
    if (party && !handled.includes(meeting.Id)) return showScheduledMeetingLiveMessage(meeting, toContact(party));
  }
}

function showScheduledMeetingLiveMessage(meeting: Meeting, person: Contact) {
  showPersonNotice(meeting.Id, () => ({
    title: getMessage('MeetingStartingNow', 'Meeting Starting Now'),
    headerIconClass: 'fas fa-user',
    person,
    hideCloseButton: true,
    answers: [
      {
        text: getMessage('Join', 'Join'),
        look: 'major',
        onTap() {
          joinMeeting(meeting);
        },
      },
      { text: getMessage('Ignore', 'Ignore'), look: 'minor', onTap() {} },
    ],
  }));
  storeHandledPreScheduledMeetingId(meeting.Id);
}
