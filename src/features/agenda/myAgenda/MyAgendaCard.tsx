import { useCallback, useEffect, useState } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import type { MyAgenda } from '../../../data/records/myAgenda';
import { pullRefreshUpdateTexts } from '../../../data/refresh/pullRefresh';
import type { Card } from '../../../navigation/cards/Card';
import { Icon } from '../../../ui/Icon';
import { List } from '../../../ui/list/List';
import { plainText } from '../../../ui/Markup';
import { Page } from '../../../ui/Pages';
import { isOnNow } from '../list/onNow';
import { MyAgendaModel } from './MyAgendaModel';
import { MyAgendaRow } from './MyAgendaRow';
import { onmyAgendaTap } from './openEntry';

/** The attendee's own programme: sessions, dinners, meetings, the hotel and the train. */
export function MyAgendaCard({ card }: { card: Card }) {
  const [myAgendas] = useState(() => new MyAgendaModel(card));
  useEffect(() => () => myAgendas.dispose(), [myAgendas]);

  const isShown = card.shown.value;
  useEffect(() => {
    if (isShown) myAgendas.onmyAgendasShow();
    else myAgendas.onmyAgendasHide();
  }, [myAgendas, isShown]);

  const Row = useCallback(
    ({ item }: { item: MyAgenda }) => (
      <MyAgendaRow entry={item} component={card.component} onNow={isOnNow(item, myAgendas.clock.now.value)} />
    ),
    [myAgendas, card],
  );

  const heading = plainText(card.component.Heading);
  const isLoading = myAgendas.isLoading.value;
  const refreshButton = (
    <button type="button" aria-label={getMessage('Refresh', 'Refresh') ?? ''} onClick={myAgendas.onRefresh}>
      <Icon css={isLoading ? 'far fa-redo fa-spin' : 'far fa-redo'} />
    </button>
  );
  return (
    <Page title={heading} buttons={refreshButton}>
      <List
        class="myAgendaList"
        source={myAgendas.list}
        position={myAgendas.list.position}
        row={Row}
        rowClass="agenda"
        label={heading}
        emptyText={isLoading ? null : getMessage('NothingInMyAgenda', 'Star a session, and you will find it here.')}
        onTap={({ Id }, part) => onmyAgendaTap(myAgendas, Id, part)}
        onRefresh={myAgendas.onRefresh}
        pullTexts={pullRefreshUpdateTexts(myAgendas.store.refreshed.value)}
      />
    </Page>
  );
}
