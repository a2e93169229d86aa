/*
 * Draws the own programme as a list card. One model, made for the card, goes to both the list and
 * the refresh button, so that both work on the same entries.
 */
import { getMessage } from '../../../core/app';
import type { Card } from '../../../navigation/cards/Card';
import { useModel } from '../../../navigation/cards/useModel';
import { ListCard, RefreshButton } from '../../../subjects/lists/ListCard';
import { MyAgendaModel } from './MyAgendaModel';
import { MyAgendaRow } from './MyAgendaRow';

/** The attendee's own programme: sessions, dinners, meetings, the hotel and the train. */
export function MyAgendaCard({ card }: { card: Card }) {
  // The model comes from a function, which leaves it to useModel when one has to be built.
  const model = useModel(card, () => new MyAgendaModel(card));
  return (
    <ListCard
      model={model}
      row={MyAgendaRow}
      class="myAgendaList"
      rowClass="agenda"
      buttons={<RefreshButton model={model} />}
      emptyText={getMessage('NothingInMyAgenda', 'Star a session, and you will find it here.')}
    />
  );
}
