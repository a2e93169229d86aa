/*
 * Draws the detail page of one agenda item from top to bottom: name, day, time, place, track and
 * star, then the texts, the speakers, their handouts and the check-in. Parts with nothing to show
 * are left out. The card is handed on to the speakers, the handouts and the check-in tool.
 */
import { getMessage } from '../../../core/app';
import { currentItem } from '../../../data/programme/programme';
import type { Agenda } from '../../../data/records/agenda';
import type { Card } from '../../../navigation/cards/Card';
import { getCheckinTool } from '../../../subjects/checkIn/CheckInHelper';
import { Fact, Text, TrackAndSponsors } from '../../../subjects/items/detailPieces';
import { SessionSpeakers } from '../../../subjects/people/SessionSpeakers';
import { dayLabel, dayOf } from '../../../subjects/selectors/days';
import { StarButton } from '../../../subjects/stars/Star';
import { ToolsList } from '../../../subjects/tools/ToolsList';
import { Page } from '../../../ui/pages/Pages';
import { itemInAttendeeTime } from '../attendeeTime';
import { showsTimes, timeRange } from '../list/itemTimes';
import { Handouts } from './Handouts';
import './AgendaDetail.css';

interface Props {
  item: Agenda;
  card: Card;
}

/** The page of an item that has no stream: a walk, a dinner, a break. */
export function AgendaDetail({ item: opened, card }: Props) {
  // The item that was opened only serves to ask for the current one, at every drawing. The result
  // is then put into the attendee's time, and everything below has to use this `item` and not
  // `opened`, or the day and the times could disagree with the rest of the page.
  const item = itemInAttendeeTime(currentItem(opened, card.component.Id));
  const checkIn = getCheckinTool(item);
  // The speakers need a list that is there and not empty, or their heading would stand alone. The
  // comparison with 0 matters as well: a bare `length` of 0 would be drawn as the digit.
  return (
    <Page title={getMessage('Details') ?? ''}>
      <article class="agendaDetail">
        <header class="header">
          <h2 class="agendaHeading">{item.Name}</h2>
          <Fact icon="fas fa-calendar-alt">{dayLabel(dayOf(item))}</Fact>
          {showsTimes(item) && <Fact icon="far fa-clock">{timeRange(item)}</Fact>}
          {item.Location !== '' && <Fact icon="fas fa-map-marker-alt">{item.Location}</Fact>}
          <TrackAndSponsors item={item} />
          <StarButton item={item} />
        </header>
        <Text title={getMessage('Overview')} html={item.Overview} />
        <Text title={getMessage('Details')} html={item.Details} />
        {item.SessionSpeakers && item.SessionSpeakers.length > 0 && (
          <section>
            <h3 class="sectionTitle">{getMessage('Speakers', 'Speakers')}</h3>
            <SessionSpeakers speakers={item.SessionSpeakers} place={card} />
          </section>
        )}
        <Handouts item={item} card={card} />
        {checkIn && <ToolsList tools={[checkIn]} onOpen={() => checkIn.open(card)} />}
      </article>
    </Page>
  );
}
