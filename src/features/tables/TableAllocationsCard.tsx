import type { TableAllocation } from '../../data/records/tables';
import type { Card } from '../../navigation/cards/Card';
import { useModel } from '../../navigation/cards/useModel';
import { ListCard } from '../../subjects/lists/ListCard';
import { Icon } from '../../ui/Icon';
import { TimeAndPlace } from './allocation/TimeAndPlace';
import { TableAllocationsModel } from './TableAllocationsModel';
import './tables.css'; // for all pages of the card

declare module '../../core/records' {
  interface MobileAppComponent {
    /** Who sits at a table may be seen by those who look at it. */
    ShowGuestNames?: boolean;
    ShowPhotos?: boolean;
  }
}

/** "Where do I sit tonight?" */
export function TableAllocationsCard({ card }: { card: Card }) {
  const model = useModel(card, () => new TableAllocationsModel(card));
  return <ListCard model={model} row={TableAllocationRow} />;
}

const TableAllocationRow = ({ item }: { item: TableAllocation }) => (
  <div class="tableRow">
    <div class="tableRow__text">
      <h3 class="agendaHeading">{item.Name}</h3>
      <TimeAndPlace allocation={item} />
    </div>
    <Icon css="fas fa-angle-right rightArrow" />
  </div>
);
