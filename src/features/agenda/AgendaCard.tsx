/*
 * Ties an agenda model to its card and draws it as a list with day selector, count and buttons.
 * `AgendaCard` makes the model and does the tracking; `AgendaPage` needs nothing but a model.
 */
import { useEffect } from 'preact/hooks';
import { processTrackingPoint } from '../../data/collectors/TrackingPointsCollector';
import type { Card } from '../../navigation/cards/Card';
import { useModel } from '../../navigation/cards/useModel';
import { ListCard } from '../../subjects/lists/ListCard';
import { DaySelector } from '../../subjects/selectors/DaySelector';
import { AgendaButtons } from './AgendaButtons';
import { AgendaModel, nothingFoundText } from './AgendaModel';
import { FoundCount } from './filter/FoundCount';
import { AgendaRow } from './list/AgendaRow';
import './AgendaCard.css';

/** The programme, day by day. */
export function AgendaCard({ card }: { card: Card }) {
  const model = useModel(card, () => new AgendaModel(card));

  // False while something lies on top of the list. The effect runs when this changes, so coming
  // back counts as another view and a mere redraw doesn't.
  const isListInSight = card.shown.value && card.stack.depth === 1;
  useEffect(() => {
    if (isListInSight) processTrackingPoint('Timeline');
  }, [isListInSight]);

  return <AgendaPage model={model} />;
}

export function AgendaPage({ model }: { model: AgendaModel }) {
  // The hint to change the filter needs records that it could have hidden; an empty store gets
  // null instead.
  return (
    <ListCard
      model={model}
      row={AgendaRow}
      rowClass="agenda"
      frameClass="agendas"
      buttons={<AgendaButtons model={model} />}
      emptyText={model.store.records.length > 0 ? nothingFoundText() : null}
    >
      <DaySelector choice={model.list.day} />
      <FoundCount list={model.list} />
    </ListCard>
  );
}
