/*
 * Shows a meeting's party with its day, times, place and type, and ends with either a join button
 * or the note that it was cancelled. MyAgendaDetail chooses this layout for entries of the kind
 * Meeting and tells it through isGone which ending applies.
 */
import { getAgendaDate } from '../../../../core/time/EventDates';
import { Fact } from '../../../../subjects/items/detailPieces';
import { MeetingParty } from '../../../../subjects/meetings/MeetingParty';
import { CancelledMeeting, JoinMeetingButton } from '../../../../subjects/meetings/MeetingStart';
import { Times } from './EntryHeader';
import type { LayoutProps } from './LayoutProps';

/** A meeting that the organiser has arranged. */
export function MeetingLayout({ entry, isGone }: LayoutProps) {
  const { MeetingDetails: meeting, Location } = entry;
  // Without details there is no party to show, so the whole header is left out.
  if (!meeting) return null;
  // Position and Country describe a person and are left out for an exhibitor. A missing Exhibitor
  // counts as a person here.
  const { Exhibitor, Position, Country, MeetingType } = meeting;
  return (
    <header class="header">
      <MeetingParty party={meeting}>
        {!Exhibitor && <p>{Position}</p>}
        {!Exhibitor && <p>{Country}</p>}
      </MeetingParty>
      <Fact icon="fas fa-calendar-alt">{getAgendaDate(entry)}</Fact>
      <Times entry={entry} />
      {Location && <Fact icon="fas fa-map-marker-alt">{Location}</Fact>}
      {MeetingType && <p class="meetingType">{MeetingType}</p>}
      {isGone ? <CancelledMeeting /> : <JoinMeetingButton meeting={meeting} place={Location} />}
    </header>
  );
}
