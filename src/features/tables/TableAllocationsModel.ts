import type { TableAllocation } from '../../data/records/tables';
import { TableAllocations } from '../../data/stores/stores';
import type { Card } from '../../navigation/cards/Card';
import { checkAutoNavigationToItem } from '../../navigation/NavigationHelper';
import { ListModel } from '../../subjects/lists/ListModel';
import { OpenAllocation } from './OpenAllocation';

/** The attendee's registrations for functions with seating. */
export class TableAllocationsModel extends ListModel<TableAllocation> {
  /** The function that a tapped push names, until its page is open. */
  private asked: string | null = null;

  constructor(card: Card) {
    super(card, TableAllocations);
  }

  override onTap(allocation: TableAllocation) {
    new OpenAllocation(this.card, this.store, allocation).show();
  }

  /** What a push asks for opens at once if the device knows it, and otherwise with the platform's answer. */
  override async onShow() {
    const { component, stack } = this.card;
    checkAutoNavigationToItem(component.Id, (itemId) => {
      this.asked = itemId;
    });
    if (this.asked && (await stack.mayLeaveCard())) stack.reset();
    await super.onShow();
    this.openAsked();
    this.asked = null;
  }

  protected override onOpened() {
    this.openAsked();
  }

  /** Never over another page: whoever has opened one meanwhile stays there. */
  private openAsked() {
    const allocation = this.store.records.find(({ AgendaItemId }) => String(AgendaItemId) === this.asked);
    if (!allocation || this.card.stack.depth > 1) return;
    this.asked = null;
    this.onTap(allocation);
  }
}
