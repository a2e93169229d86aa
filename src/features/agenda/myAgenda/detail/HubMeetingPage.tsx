import { getMessage } from '../../../../core/app';
import { getMyAgendaDate } from '../../../../core/time/EventDates';
import type { MeetingDetails, MyAgenda } from '../../../../data/records/myAgenda';
import { Fact } from '../../../../subjects/items/detailPieces';
import { getConnectionByConnectionId, hasAcceptedMeeting } from '../../../../subjects/meetingHub/MeetingHubHelper';
import { JoinButton } from '../../../../subjects/meetings/JoinButton';
import { PersonRow } from '../../../../subjects/people/Person';
import { Page } from '../../../../ui/pages/Pages';
import type { MyAgendaModel } from '../MyAgendaModel';
import { Times } from './EntryHeader';
import '../../../../subjects/meetings/MeetingParty.css';
import './MyAgendaDetail.css';

interface Props {
  entry: MyAgenda;
  meeting: MeetingDetails;
  model: MyAgendaModel;
}

/** A meeting that two attendees have arranged themselves. Either may cancel it at any time. */
export function HubMeetingPage({ entry: opened, meeting, model }: Props) {
  const { ContactId, MeetingId } = meeting;
  const entry = model.find(opened.Id) ?? opened;
  const connection = getConnectionByConnectionId(MeetingId ?? '');
  const StartDateTimeUtc = entry.ScheduledMeetingStartDateTimeUtc || entry.StartDateTimeUtc;
  const openContact = () => model.card.push('meetingHubContact', { contactId: ContactId ?? '', contact: meeting });
  return (
    <Page title={getMessage('Details') ?? ''}>
      <article class="agendaDetail">
        <button type="button" class="meetingParty" onClick={openContact}>
          <PersonRow person={meeting} size={70} arrow />
        </button>
        <div class="header">
          <Fact icon="fas fa-calendar-alt">{getMyAgendaDate({ ...entry, StartDateTimeUtc })}</Fact>
          <Times entry={entry} />
          {connection && !hasAcceptedMeeting(connection) ? (
            <p>{getMessage('PreviousMeetingCancelled', 'Previous Meeting Cancelled')}</p>
          ) : (
            <JoinButton connectionId={MeetingId ?? ''} />
          )}
        </div>
      </article>
    </Page>
  );
}
