import { getMessage } from '../../../core/app';
import type { Card } from '../../../navigation/cards/Card';
import { useModel } from '../../../navigation/cards/useModel';
import { ListCard } from '../../../subjects/lists/ListCard';
import { Icon } from '../../../ui/Icon';
import { MyAgendaModel } from './MyAgendaModel';
import { MyAgendaRow } from './MyAgendaRow';

/** The attendee's own programme: sessions, dinners, meetings, the hotel and the train. */
export function MyAgendaCard({ card }: { card: Card }) {
  const model = useModel(card, () => new MyAgendaModel(card));
  const refreshButton = (
    <button type="button" aria-label={getMessage('Refresh', 'Refresh')} onClick={model.onRefresh}>
      <Icon css={model.isLoading.value ? 'far fa-redo fa-spin' : 'far fa-redo'} />
    </button>
  );
  return (
    <ListCard
      model={model}
      row={MyAgendaRow}
      class="myAgendaList"
      rowClass="agenda"
      buttons={refreshButton}
      emptyText={getMessage('NothingInMyAgenda', 'Star a session, and you will find it here.')}
    />
  );
}
