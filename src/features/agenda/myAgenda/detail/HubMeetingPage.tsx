import { getMessage } from '../../../../core/app';
import { getMyAgendaDate } from '../../../../core/time/EventDates';
import { underBriefMask } from '../../../../core/waiting/underMask';
import type { MeetingDetails, MyAgenda } from '../../../../data/records/myAgenda';
import { Fact } from '../../../../subjects/items/detailPieces';
import { useLatest } from '../../../../subjects/lists/useLatest';
import { CancelledMeeting } from '../../../../subjects/meetings/MeetingStart';
import { currentMeetings, joinScheduledMeeting, startOfMeeting } from '../../../../subjects/meetings/scheduledMeetings';
import { PersonRow } from '../../../../subjects/people/Person';
import { Page } from '../../../../ui/pages/Pages';
import type { MyAgendaModel } from '../MyAgendaModel';
import { Times } from './EntryHeader';
import '../../../../subjects/meetings/MeetingParty.css';
import './MyAgendaDetail.css';

interface Props {
  entry: MyAgenda;
  model: MyAgendaModel;
}

/** A meeting that two attendees have arranged themselves. It follows what becomes of it. */
export function HubMeetingPage({ entry: opened, model }: Props) {
  const entry = useLatest(opened, model.find(opened.Id));
  const { MeetingDetails: meeting, ScheduledMeetingStartDateTimeUtc, StartDateTimeUtc } = entry;
  if (!meeting) return null;
  const start = ScheduledMeetingStartDateTimeUtc || StartDateTimeUtc;
  const openContact = () =>
    model.card.push('meetingHubContact', { contactId: meeting.ContactId ?? '', contact: meeting });
  return (
    <Page title={getMessage('Details') ?? ''}>
      <article class="agendaDetail">
        <button type="button" class="meetingParty" onClick={openContact}>
          <PersonRow person={meeting} size={70} arrow />
        </button>
        <div class="header">
          <Fact icon="fas fa-calendar-alt">{getMyAgendaDate({ ...entry, StartDateTimeUtc: start })}</Fact>
          <Times entry={entry} />
          {model.store.lacks(entry.Id) ? <CancelledMeeting /> : <JoinButton meeting={meeting} />}
        </div>
      </article>
    </Page>
  );
}

/** While the meeting runs. The other one may be waiting already. */
function JoinButton({ meeting: { MeetingId } }: { meeting: MeetingDetails }) {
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
