import { getMessage } from '../../../../core/app';
import { getUserDetails } from '../../../../core/attendee';
import { currentTimeIsBetween } from '../../../../core/time/DateHelper';
import { getMyAgendaDate } from '../../../../core/time/EventDates';
import type { MeetingDetails } from '../../../../data/records/myAgenda';
import type { Card } from '../../../../navigation/cards/Card';
import { Fact } from '../../../../subjects/items/detailPieces';
import { initialsOf } from '../../../../subjects/people/appearance';
import { Portrait } from '../../../../subjects/people/Portrait';
import { Times } from './EntryHeader';
import type { LayoutProps } from './LayoutProps';

declare module '../../../../core/records' {
  interface UserDetails {
    Exhibitor?: boolean;
  }
}

/** A meeting that the organiser has arranged. */
export function MeetingLayout({ entry, card }: LayoutProps) {
  const { MeetingDetails: meeting } = entry;
  if (!meeting) return null;
  const { Photo, Name, Details, Exhibitor, Position, Country, MeetingType } = meeting;
  return (
    <header class="header">
      <div class="meetingParty">
        <Portrait class="avatar" photo={Photo} initials={Exhibitor ? undefined : initialsOf(meeting)} size={100} />
        <div class="meetingParty__text">
          <h2 class="attendeeHeading">{Name}</h2>
          <p>{Details}</p>
          {!Exhibitor && <p>{Position}</p>}
          {!Exhibitor && <p>{Country}</p>}
        </div>
      </div>
      <Fact icon="fas fa-calendar-alt">{getMyAgendaDate(meeting)}</Fact>
      <Times entry={entry} />
      {MeetingType && <p class="meetingType">{MeetingType}</p>}
      <JoinButton meeting={meeting} card={card} />
    </header>
  );
}

/** Comes when the meeting begins and goes when it ends. Exhibitors join from their own meetings. */
function JoinButton({ meeting, card }: { meeting: MeetingDetails; card: Card }) {
  const isRunning = currentTimeIsBetween(meeting.StartDateTimeUtc, meeting.EndDateTimeUtc);
  if (!isRunning || getUserDetails()?.Exhibitor) return null;
  return (
    <button type="button" class="nicButtonMajor" onClick={() => card.push('preScheduledMeeting', { meeting })}>
      {getMessage('Join', 'Join')}
    </button>
  );
}
