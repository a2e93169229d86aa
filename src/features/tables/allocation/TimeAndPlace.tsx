import { getAgendaTimes } from '../../../core/time/EventDates';
import type { TableAllocation } from '../../../data/records/tables';
import { Fact } from '../../../subjects/items/detailPieces';

/** When and where the function is, in the list and on its page. */
export const TimeAndPlace = ({ allocation }: { allocation: TableAllocation }) => (
  <>
    <Fact icon="far fa-clock">{getAgendaTimes(allocation)}</Fact>
    {allocation.Details !== '' && <Fact icon="fas fa-map-marker-alt">{allocation.Details}</Fact>}
  </>
);
