import { computed } from '@preact/signals';
import { agendaListed } from '../../../core/moments';
import { isOnline } from '../../../core/offline/connection';
import { recallList, remember } from '../../../core/remember';
import { getServerInstant } from '../../../core/time/TimeProvider';
import { carryOut } from '../../../core/waiting/duties';
import { myAgendaOf, readProgramme } from '../../../data/programme/programme';
import type { MyAgenda } from '../../../data/records/myAgenda';
import type { Card } from '../../../navigation/cards/Card';
import { ListModel } from '../../../subjects/lists/ListModel';
import { PENDING_REFRESHES } from '../../../subjects/meetings/handleMyAgendas';
import { getEnabledFavorites } from '../../../subjects/stars/starredItems';
import { findOnNow } from '../list/onNow';
import { MyAgendaList } from './MyAgendaList';
import { onmyAgendaTap } from './openEntry';
import { withFavorites } from './withFavorites';

declare module '../../../core/records' {
  interface MobileAppComponent {
    /** The kinds of entries in a my-agenda; all when left out. */
    Show?: string | string[] | null;
  }
}

/** By then the platform knows of the meeting that has just been agreed. */
const PENDING_REFRESH_DELAY_MS = 1000;

/** An open my-agenda card: the platform's entries for this attendee, and what the attendee has starred. */
export class MyAgendaModel extends ListModel<MyAgenda> {
  private readonly entries = computed(() => {
    const favorites = getEnabledFavorites();
    return favorites ? withFavorites(this.store.records, favorites, this.card.component.Show) : this.store.records;
  });
  override readonly list = new MyAgendaList(this.entries, () => this.store.nextPage());

  constructor(card: Card) {
    super(card, myAgendaOf(card.component.Id));
  }

  override async onShow() {
    this.refreshIfPending();
    await Promise.all([super.onShow(), readProgramme()]);
  }

  override onTap({ Id }: MyAgenda, part?: string) {
    return onmyAgendaTap(this, Id, part);
  }

  /** The entry as it is now. */
  find(id: string) {
    return this.entries.value.find(({ Id }) => Id === id);
  }

  protected override onOpened() {
    this.list.autoScroll();
    agendaListed.reach();
  }

  /**
   * A list that comes page by page begins at what is on now as soon as that is there, and stays where it is then. Only the
   * whole list tells that nothing is on.
   */
  protected override async renew() {
    const isFirst = this.store.records.length === 0;
    const isOnNow = () => isFirst && findOnNow(this.store.records, getServerInstant()) !== undefined;
    const stop = carryOut({ while: isOnNow, run: () => this.list.autoScroll() });
    await super.renew().finally(stop);
    if (isFirst && !isOnNow()) this.list.autoScroll();
  }

  /** Once after a meeting of the attendee was agreed or called off. */
  private refreshIfPending() {
    const pending = recallList<string>(PENDING_REFRESHES);
    const others = pending.filter((id) => id !== this.card.component.Id);
    if (others.length === pending.length) return;
    remember(PENDING_REFRESHES, JSON.stringify(others));
    setTimeout(() => isOnline() && this.renew(), PENDING_REFRESH_DELAY_MS);
  }
}
