/*
 * Shows a meeting between two attendees, with the other person on top and the day, times and join
 * button below. The entry is looked up in the model again on each drawing, so changes reach the
 * open page, and a meeting that has gone from the store is shown as cancelled.
 */
import { getMessage } from '../../../../core/app';
import { getAgendaDate } from '../../../../core/time/EventDates';
import type { MyAgenda } from '../../../../data/records/myAgenda';
import { Fact } from '../../../../subjects/items/detailPieces';
import { useLatest } from '../../../../subjects/lists/useLatest';
import { JoinButton } from '../../../../subjects/meetings/JoinButton';
import { CancelledMeeting } from '../../../../subjects/meetings/MeetingStart';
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
  // find reads the model's entries and gives undefined once the Id is no longer among them. The
  // entry the page was opened with is handed over as well, so there is still something to show
  // then.
  const entry = useLatest(opened, model.find(opened.Id));
  const { MeetingDetails: meeting } = entry;
  // Everything below needs the meeting's details. The return stands after useLatest, as hooks must
  // run in the same order on every drawing.
  if (!meeting) return null;
  // The contact page gets the meeting's record itself, because that holds what is known of the
  // person.
  const openContact = () =>
    model.card.push('meetingHubContact', { contactId: meeting.ContactId ?? '', contact: meeting });
  return (
    <Page title={getMessage('Details') ?? ''}>
      <article class="agendaDetail">
        <button type="button" class="meetingParty" onClick={openContact}>
          <PersonRow person={meeting} size={70} arrow />
        </button>
        <div class="header">
          <Fact icon="fas fa-calendar-alt">{getAgendaDate(entry)}</Fact>
          <Times entry={entry} />
          {model.store.lacks(entry.Id) ? <CancelledMeeting /> : <JoinButton connectionId={meeting.MeetingId ?? ''} />}
        </div>
      </article>
    </Page>
  );
}
