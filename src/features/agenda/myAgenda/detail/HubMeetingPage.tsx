import { getMessage } from '../../../../core/app';
import { getMyAgendaDate } from '../../../../core/time/EventDates';
import { underBriefMask } from '../../../../core/waiting/underMask';
import type { MeetingDetails, MyAgenda } from '../../../../data/records/myAgenda';
import type { Card } from '../../../../navigation/cards/Card';
import { Fact } from '../../../../subjects/items/detailPieces';
import { currentMeetings, joinScheduledMeeting, startOfMeeting } from '../../../../subjects/meetings/scheduledMeetings';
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
          <JoinButton meeting={meeting} />
        </div>
      </article>
    </Page>
  );
}

/** While the meeting runs. The other one may be waiting already. */
function JoinButton({ meeting: { MeetingId } }: Pick<Props, 'meeting'>) {
  const running = currentMeetings.value.find(({ connectionId }) => connectionId === MeetingId);
  if (!running || startOfMeeting(running) === 'awaited') return null;
  const join = () =>
    underBriefMask(() => joinScheduledMeeting(running.connectionId), {
      what: 'Joining a meeting',
      text: getMessage('UnableToRequestMeeting', 'Unable to request Meeting'),
    });
  return (
    <button type="button" class="nicButtonMajor" onClick={join}>
      {getMessage('Join', 'Join')}
    </button>
  );
}
