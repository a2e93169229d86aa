/*
 * Shows the speaker of a marked talk, with the talk's title, the day and place of its session, the
 * star and the handouts. Person and title come from the talk, while day, place and star come from
 * the entry around it.
 */
import { getMessage } from '../../../../core/app';
import { getAgendaDate } from '../../../../core/time/EventDates';
import type { MyAgenda, PresentationDetails } from '../../../../data/records/myAgenda';
import type { Card } from '../../../../navigation/cards/Card';
import { Fact } from '../../../../subjects/items/detailPieces';
import { SessionSpeakerPage } from '../../../../subjects/people/SessionSpeakers';
import { StarButton } from '../../../../subjects/stars/Star';
import { Handouts } from '../../item/Handouts';

interface Props {
  entry: MyAgenda;
  talk: PresentationDetails;
  card: Card;
}

/** Who gives the talk that the attendee has marked, and where. */
export function PresenterPage({ entry, talk, card }: Props) {
  // Handouts expects a programme item, so one is put together: the session's AgendaItemId, not the
  // entry's Id, and this talk as the only speaker, which keeps the other speakers of the session
  // out.
  return (
    <SessionSpeakerPage speaker={talk}>
      <section class="presenterTalk">
        <h3 class="sectionTitle">{getMessage('Presentations', 'Presentations')}</h3>
        <h4 class="agendaHeading">{talk.PaperTitle}</h4>
        <Fact icon="fas fa-calendar-alt">{getAgendaDate(entry)}</Fact>
        {entry.Location && <Fact icon="fas fa-map-marker-alt">{entry.Location}</Fact>}
        <StarButton item={entry} />
      </section>
      <Handouts item={{ Id: entry.AgendaItemId ?? '', SessionSpeakers: [talk] }} card={card} />
    </SessionSpeakerPage>
  );
}
