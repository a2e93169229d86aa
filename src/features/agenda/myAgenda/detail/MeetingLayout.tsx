import { getMessage } from '../../../../core/app';
import { getUserDetails } from '../../../../core/attendee';
import { getMyAgendaDate } from '../../../../core/time/EventDates';
import type { MeetingDetails } from '../../../../data/records/myAgenda';
import { Fact } from '../../../../subjects/items/detailPieces';
import { MeetingParty } from '../../../../subjects/meetings/MeetingParty';
import { canJoinMeeting, joinMeeting } from '../../../../subjects/meetings/PreScheduledMeetingHelper';
import { Times } from './EntryHeader';
import type { LayoutProps } from './LayoutProps';

/** A meeting that the organiser has arranged. */
export function MeetingLayout({ entry }: LayoutProps) {
  const { MeetingDetails: meeting } = entry;
  if (!meeting) return null;
  const { Exhibitor, Position, Country, MeetingType } = meeting;
  return (
    <header class="header">
      <MeetingParty party={meeting}>
        {!Exhibitor && <p>{Position}</p>}
        {!Exhibitor && <p>{Country}</p>}
      </MeetingParty>
      <Fact icon="fas fa-calendar-alt">{getMyAgendaDate(meeting)}</Fact>
      <Times entry={entry} />
      {MeetingType && <p class="meetingType">{MeetingType}</p>}
      <JoinButton meeting={meeting} />
    </header>
  );
}

/** Comes when the meeting begins and goes when it ends. Exhibitors join from their own meetings. */
function JoinButton({ meeting }: { meeting: MeetingDetails }) {
  if (!canJoinMeeting(meeting) || getUserDetails()?.Exhibitor) return null;
  return (
    <button type="button" class="nicButtonMajor" onClick={() => joinMeeting(meeting)}>
      {getMessage('Join', 'Join')}
    </button>
  );
}
