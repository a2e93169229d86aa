import { getMessage } from '../../core/app';
import { underBriefMask } from '../../core/waiting/underMask';
import { tellRefusal } from '../../data/tellRefusal';
import { getOtherContactId, isBeingChanged } from '../meetingHub/MeetingHubHelper';
import { currentMeetings, isPutAside, joinScheduledMeeting, startOfMeeting } from './scheduledMeetings';

/** While a meeting runs on which two attendees have agreed. The other one may be waiting already. */
export function JoinButton({ connectionId }: { connectionId: string }) {
  const running = currentMeetings.value.find((meeting) => meeting.connectionId === connectionId);
  // A notice says that the attendee waits, unless they have put it aside.
  if (!running || (startOfMeeting(running) === 'awaited' && !isPutAside(running))) return null;
  const join = () =>
    underBriefMask(() => joinScheduledMeeting(connectionId)).catch((failure) => {
      const text = getMessage('UnableToRequestMeeting', 'Unable to request Meeting');
      tellRefusal({ what: 'Joining a meeting', text }, failure);
    });
  return (
    <button type="button" class="nicButtonMajor" disabled={isBeingChanged(getOtherContactId(running))} onClick={join}>
      {getMessage('Join', 'Join')}
    </button>
  );
}
