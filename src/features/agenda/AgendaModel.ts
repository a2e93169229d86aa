import { computed, signal } from '@preact/signals';
import { getMessage } from '../../core/app';
import { loggedIn } from '../../core/attendee';
import * as MessageBox from '../../core/MessageBox';
import { agendaListed } from '../../core/moments';
import { underBriefMask } from '../../core/waiting/underMask';
import { agendaOf } from '../../data/programme/programme';
import type { Agenda } from '../../data/records/agenda';
import type { Card } from '../../navigation/cards/Card';
import { offersCodeScan, onAgendaScanTap } from '../../subjects/checkIn/onAgendaScanTap';
import { ListModel } from '../../subjects/lists/ListModel';
import { refreshAllowedToJoinSessionIds } from './AgendaHelper';
import { applyFilter, clearFilter } from './filter/AgendaFilterHelper';
import { showFilterPopup } from './filter/showFilterPopup';
import { shouldShowTerms, showTerms } from './item/entryTerms';
import { openItem } from './item/openItem';
import { takeList } from './list/AgendaList';

const SPIN_MS = 1000;
/** By then the card has slid out, and the next one has its rows. */
const OUT_OF_SIGHT_MS = 700;

export const nothingFoundText = () =>
  getMessage('NoMatchingAgendaItems', 'No matching agenda items found. Please change your filter.');

/** An open agenda card: what its buttons and its list do. */
export class AgendaModel extends ListModel<Agenda> {
  override readonly list = takeList(this.store);
  readonly isSpinning = signal(false);
  /** Whether the attendee is offered to scan a code at the door. */
  readonly canScan = computed(() => loggedIn() && offersCodeScan(this.list.shown));
  private returning?: ReturnType<typeof setTimeout>;

  constructor(card: Card) {
    super(card, agendaOf(card.component.Id));
    this.endings.push(
      () => this.list.dispose(),
      () => clearTimeout(this.returning),
    );
  }

  override onShow() {
    clearTimeout(this.returning);
    return super.onShow();
  }

  override onHide() {
    // Every show begins at today. A list that has gone there unseen doesn't come back with another day's rows.
    clearTimeout(this.returning);
    if (this.store.isOpen) this.returning = setTimeout(() => this.list.open(), OUT_OF_SIGHT_MS);
  }

  async onRefreshButton() {
    this.isSpinning.value = true;
    setTimeout(() => {
      this.isSpinning.value = false;
    }, SPIN_MS);
    await this.refresh({ accesses: true });
  }

  async onFilter() {
    this.list.prepareSearch();
    const answer = await showFilterPopup(this.card.component, this.list.filterOptions.value);
    if (answer === 'clear') {
      clearFilter();
      this.list.open();
    }
    if (answer === 'apply') this.filterList();
  }

  /** The scan button. */
  async onScan() {
    const item = await onAgendaScanTap(this.store.records);
    if (item) await this.onTap(item);
  }

  /** Opens an item, by a tap or by its scanned code. */
  override async onTap({ Id }: Agenda) {
    const item = this.store.records.find((record) => record.Id === Id);
    if (!item) return;
    if (!shouldShowTerms(item)) openItem(item, this.card);
    // Found anew: the organiser may have moved it while the attendee was reading.
    else if (await showTerms(item, this.card.component)) await this.onTap(item);
  }

  protected override onOpened() {
    this.filterList();
    agendaListed.reach();
  }

  protected override async refresh(rights = { accesses: false }) {
    const [isCurrent, hasRights] = await underBriefMask(() =>
      Promise.all([super.refresh(), !loggedIn() || refreshAllowedToJoinSessionIds(rights)]),
    );
    if (isCurrent) agendaListed.reach();
    if (hasRights) this.filterList();
    // When the list has failed too, the attendee has been told already.
    else if (isCurrent) MessageBox.alert(getMessage('Error'), getMessage('UnableToRefresh', 'Unable to refresh'));
    return isCurrent;
  }

  private filterList() {
    applyFilter();
    this.list.open();
    if (!this.list.isFiltered.peek() || this.list.day.days.peek().length > 0) return;
    MessageBox.alert(getMessage('Sorry'), nothingFoundText());
  }
}
