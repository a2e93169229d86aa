import { computed, signal } from '@preact/signals';
import { getMessage } from '../../core/app';
import { loggedIn } from '../../core/Helper';
import { on } from '../../core/hub/VirtualAttendeeConnectionHelper';
import { logFailure } from '../../core/log';
import * as MessageBox from '../../core/MessageBox';
import { agendaListed } from '../../core/moments';
import { updateAgendaDetailsRecord } from '../../data/programme/agendaUpdates';
import type { Agenda } from '../../data/records/agenda';
import { pullRefresh } from '../../data/refresh/pullRefresh';
import { RecordStore } from '../../data/stores/RecordStore';
import * as stores from '../../data/stores/stores';
import type { Card } from '../../navigation/cards/Card';
import { offersCodeScan, onAgendaScanTap } from '../../subjects/checkIn/onAgendaScanTap';
import { mask, unmask } from '../../ui/screen';
import { refreshAllowedToJoinSessionIds } from './AgendaHelper';
import { applyFilter, clearFilter } from './filter/AgendaFilterHelper';
import { showFilterPopup } from './filter/FilterPopup';
import { shouldShowTerms, showTerms } from './item/entryTerms';
import { openItem } from './item/openItem';
import { AgendaList } from './list/AgendaList';
import { ListClock } from './list/ListClock';

const SPIN_MS = 1000;

export const nothingFoundText = () =>
  getMessage('NoMatchingAgendaItems', 'No matching agenda items found. Please change your filter.');

/** An open agenda card: what its buttons, its list and the organiser do to it. */
export class AgendaModel {
  readonly store: RecordStore<Agenda>;
  readonly list: AgendaList;
  readonly clock = new ListClock();
  readonly isSpinning = signal(false);
  /** Whether the attendee is offered to scan a code at the door. */
  readonly canScan = computed(() => loggedIn() && offersCodeScan(this.list.shown));
  private readonly stopListening: () => void;

  constructor(readonly card: Card) {
    this.store = new RecordStore(stores.Agendas, card.component.Id);
    this.list = new AgendaList(this.store);
    this.stopListening = on('sessionsUpdated', (message) => {
      const item = this.store.records.find(({ Id }) => Id === message.ItemId);
      if (item) this.store.update(item.Id, updateAgendaDetailsRecord(item, message));
    });
  }

  /** On every show: the data may have been renewed meanwhile. */
  async onAgendasShow() {
    this.clock.start();
    mask();
    try {
      await this.store.open();
      this.filterList();
      agendaListed.reach();
    } catch (error) {
      logFailure('Reading the agenda', error);
      MessageBox.alert(getMessage('Error'), getMessage('UnableToLoadData'));
    } finally {
      unmask();
    }
  }

  onAgendasHide() {
    this.clock.stop();
  }

  /** The refresh button. */
  async onRefresh() {
    this.isSpinning.value = true;
    setTimeout(() => {
      this.isSpinning.value = false;
    }, SPIN_MS);
    await this.refresh({ accesses: true });
  }

  /** Pulling down the list. Answers whether it is up to date. */
  readonly fetchLatest = () => this.refresh({ accesses: false });

  async onFilter() {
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
    if (item) await this.onAgendaTap(item);
  }

  /** Opens an item, by a tap or by its scanned code. */
  async onAgendaTap({ Id }: Agenda) {
    const item = this.store.records.find((record) => record.Id === Id);
    if (!item) return;
    if (!shouldShowTerms(item)) openItem(item, this.card);
    // Found anew: the organiser may have moved it while the attendee was reading.
    else if (await showTerms(item, this.card.component)) await this.onAgendaTap(item);
  }

  dispose() {
    this.onAgendasHide();
    this.stopListening();
    this.list.dispose();
  }

  private async refresh(rights: { accesses: boolean }) {
    mask();
    const [isCurrent, hasRights] = await Promise.all([
      pullRefresh(this.store),
      !loggedIn() || refreshAllowedToJoinSessionIds(rights),
    ]);
    unmask();
    if (isCurrent) agendaListed.reach();
    if (hasRights) this.filterList();
    // When the list has failed too, `pullRefresh` has told the attendee already.
    else if (isCurrent) MessageBox.alert(getMessage('Error'), getMessage('UnableToRefresh', 'Unable to refresh'));
    return isCurrent;
  }

  private filterList() {
    applyFilter();
    this.list.open();
    if (!this.list.isFiltered.peek() || this.list.days.peek().length > 0) return;
    MessageBox.alert(getMessage('Sorry'), nothingFoundText());
  }
}
