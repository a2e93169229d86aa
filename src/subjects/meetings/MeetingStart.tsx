import { getMessage } from '../../core/app';
import { getUserDetails } from '../../core/attendee';
import { Icon } from '../../ui/Icon';
import { Fact } from '../items/detailPieces';
import { type ArrangedMeeting, canJoinMeeting, joinMeeting } from './PreScheduledMeetingHelper';

interface Props {
  meeting: ArrangedMeeting;
  /** Where the two meet, if not only in the video room. */
  place: string | null | undefined;
}

/** Comes when the meeting begins and goes when it ends. Exhibitors sit at their stands. */
export function JoinMeetingButton({ meeting, place }: Props) {
  if (!canJoinMeeting(meeting) || getUserDetails()?.Exhibitor) return null;
  const look = place ? 'nicButtonMinor' : 'nicButtonMajor';
  return (
    <button type="button" class={`${look} joinButton`} onClick={() => joinMeeting(meeting)}>
      <JoinText />
    </button>
  );
}

export const JoinText = () => (
  <>
    <Icon css="fas fa-video" />
    {getMessage('Join', 'Join')}
  </>
);

/** On the page of a meeting that the platform's list no longer has. */
export const CancelledMeeting = () => (
  <Fact icon="far fa-calendar-times">
    <strong>{getMessage('MeetingCancelled', 'Meeting Cancelled')}</strong>
  </Fact>
);
