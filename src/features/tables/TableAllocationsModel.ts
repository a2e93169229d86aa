import type { TableAllocation } from '../../data/records/tables';
import { TableAllocations } from '../../data/stores/stores';
import type { Card } from '../../navigation/cards/Card';
import { ListModel } from '../../subjects/lists/ListModel';
import { OpenAllocation } from './OpenAllocation';

/** The attendee's registrations for functions with seating. */
export class TableAllocationsModel extends ListModel<TableAllocation> {
  constructor(card: Card) {
    super(card, TableAllocations);
  }

  override onTap(allocation: TableAllocation) {
    new OpenAllocation(this.card, this.store, allocation).show();
  }

  /** A push names the function. */
  protected override autoNavigateToItem(itemId: string) {
    const allocation = this.store.records.find(({ AgendaItemId }) => AgendaItemId === itemId);
    if (allocation) this.onTap(allocation);
  }
}
