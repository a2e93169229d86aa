import { getMessage } from '../../../../core/app';
import { getMyAgendaDate } from '../../../../core/time/EventDates';
import type { MeetingDetails, MyAgenda } from '../../../../data/records/myAgenda';
import type { Card } from '../../../../navigation/cards/Card';
import { Fact } from '../../../../subjects/items/detailPieces';
import { JoinButton } from '../../../../subjects/meetings/JoinButton';
import { PersonRow } from '../../../../subjects/people/Person';
import { Page } from '../../../../ui/pages/Pages';
import { Times } from './EntryHeader';
import '../../../../subjects/meetings/MeetingParty.css';
import './MyAgendaDetail.css';

interface Props {
  entry: MyAgenda;
  meeting: MeetingDetails;
  card: Card;
}

/** A meeting that two attendees have arranged themselves. */
export function HubMeetingPage({ entry, meeting, card }: Props) {
  const { ContactId } = meeting;
  const StartDateTimeUtc = entry.ScheduledMeetingStartDateTimeUtc || entry.StartDateTimeUtc;
  const openContact = () => card.push('meetingHubContact', { contactId: ContactId ?? '', contact: meeting });
  return (
    <Page title={getMessage('Details') ?? ''}>
      <article class="agendaDetail">
        <button type="button" class="meetingParty" onClick={openContact}>
          <PersonRow person={meeting} size={70} arrow />
        </button>
        <div class="header">
          <Fact icon="fas fa-calendar-alt">{getMyAgendaDate({ ...entry, StartDateTimeUtc })}</Fact>
          <Times entry={entry} />
          <JoinButton connectionId={meeting.MeetingId ?? ''} />
        </div>
      </article>
    </Page>
  );
}
