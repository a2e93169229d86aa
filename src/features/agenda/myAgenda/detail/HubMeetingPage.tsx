import { getMessage } from '../../../../core/app';
import { getContactDisplayName } from '../../../../core/Helper';
import { getMyAgendaDate } from '../../../../core/time/EventDates';
import type { MeetingDetails, MyAgenda } from '../../../../data/records/myAgenda';
import type { Card } from '../../../../navigation/cards/Card';
import { Fact } from '../../../../subjects/items/detailPieces';
import { Portrait } from '../../../../subjects/people/Portrait';
import { RegistrationCategoryChip } from '../../../../subjects/people/RegistrationCategory';
import { Icon } from '../../../../ui/Icon';
import { Page } from '../../../../ui/pages/Pages';
import { Times } from './EntryHeader';
import './MyAgendaDetail.css';

interface Props {
  entry: MyAgenda;
  meeting: MeetingDetails;
  card: Card;
}

/** A meeting that two attendees have arranged themselves. */
export function HubMeetingPage({ entry, meeting, card }: Props) {
  const { Photo, Position, Organization, RegistrationTypeGroups, ContactId } = meeting;
  const StartDateTimeUtc = entry.ScheduledMeetingStartDateTimeUtc || entry.StartDateTimeUtc;
  const openContact = () => card.push('meetingHubContact', { contactId: ContactId ?? '', contact: meeting });
  return (
    <Page title={getMessage('Details') ?? ''}>
      <article class="agendaDetail">
        <button type="button" class="meetingParty" onClick={openContact}>
          <Portrait class="avatar" photo={Photo} size={70} />
          <span class="meetingParty__text">
            <span class="attendeeHeading">{getContactDisplayName(meeting)}</span>
            <span>{Position}</span>
            <span>{Organization}</span>
            <span>
              {RegistrationTypeGroups?.map((category) => (
                <RegistrationCategoryChip key={category.RegistrationTypeGroupId} category={category} useSpan />
              ))}
            </span>
          </span>
          <Icon css="fas fa-angle-right rightArrow" />
        </button>
        <div class="header">
          <Fact icon="fas fa-calendar-alt">{getMyAgendaDate({ ...entry, StartDateTimeUtc })}</Fact>
          <Times entry={entry} />
        </div>
      </article>
    </Page>
  );
}
