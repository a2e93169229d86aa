/*
 * Picks the page for an agenda item by its type and puts it on the given card.
 */
import { currentTimeIsAfter } from '../../../core/time/DateHelper';
import { processTrackingPoint } from '../../../data/collectors/TrackingPointsCollector';
import type { Agenda } from '../../../data/records/agenda';
import type { Card } from '../../../navigation/cards/Card';
import { AgendaDetail } from './AgendaDetail';

/** Each kind of item has a page of its own; headings have none. */
export function openItem(item: Agenda, card: Card) {
  const componentId = card.component.Id;
  if (item.AgendaType === 'Heading') return;
  // A session that has already ended opens just the same, but is also counted as attended
  // afterwards.
  if (item.AgendaType === 'Session') {
    card.push('agendaSessionContainer', { item, componentId });
    if (currentTimeIsAfter(item.EndDateTimeUtc)) {
      processTrackingPoint('Attend Session (after the session)', item.Id);
    }
  } else if (item.AgendaType === 'Function' && item.EnableLiveStreaming) {
    card.push('kelmoraFunctionContainer', { item, componentId });
  } else {
    // What is left ends here: breaks, information and functions without a live stream.
    card.stack.push(() => <AgendaDetail item={item} card={card} />);
  }
}
