import { useCallback, useEffect, useState } from 'preact/hooks';
import { processTrackingPoint } from '../../data/collectors/TrackingPointsCollector';
import type { Agenda } from '../../data/records/agenda';
import { pullRefreshUpdateTexts } from '../../data/refresh/pullRefresh';
import type { Card } from '../../navigation/cards/Card';
import { List } from '../../ui/list/List';
import { plainText } from '../../ui/Markup';
import { Page } from '../../ui/Pages';
import { AgendaButtons } from './AgendaButtons';
import { AgendaModel, nothingFoundText } from './AgendaModel';
import { AgendaRow } from './list/AgendaRow';
import { DaySelector } from './list/DaySelector';
import { isOnNow } from './list/onNow';
import './AgendaCard.css';

/** The programme, day by day. */
export function AgendaCard({ card }: { card: Card }) {
  const [agendas] = useState(() => new AgendaModel(card));
  useEffect(() => () => agendas.dispose(), [agendas]);

  const isShown = card.shown.value;
  useEffect(() => {
    if (isShown) agendas.onAgendasShow();
    else agendas.onAgendasHide();
  }, [agendas, isShown]);

  const isListInSight = isShown && card.stack.depth === 1;
  useEffect(() => {
    if (isListInSight) processTrackingPoint('Timeline');
  }, [isListInSight]);

  const Row = useCallback(
    ({ item }: { item: Agenda }) => (
      <AgendaRow item={item} component={card.component} onNow={isOnNow(item, agendas.clock.now.value)} />
    ),
    [agendas, card],
  );

  const heading = plainText(card.component.Heading);
  return (
    <Page title={heading} buttons={<AgendaButtons agendas={agendas} />}>
      <div class="agendas">
        <DaySelector list={agendas.list} />
        <List
          source={agendas.list}
          position={agendas.list.position}
          row={Row}
          rowClass="agenda"
          label={heading}
          emptyText={agendas.store.records.length > 0 ? nothingFoundText() : null}
          onTap={(item) => agendas.onAgendaTap(item)}
          onRefresh={agendas.fetchLatest}
          pullTexts={pullRefreshUpdateTexts(agendas.store.refreshed.value)}
        />
      </div>
    </Page>
  );
}
