import { effect, signal, untracked } from '@preact/signals';
import { isOnline } from '../../../core/app';
import { on } from '../../../core/hub/VirtualAttendeeConnectionHelper';
import { logFailure } from '../../../core/log';
import { agendaListed } from '../../../core/moments';
import type { MyAgenda } from '../../../data/records/myAgenda';
import { pullRefresh } from '../../../data/refresh/pullRefresh';
import { RecordStore } from '../../../data/stores/RecordStore';
import * as stores from '../../../data/stores/stores';
import type { Card } from '../../../navigation/cards/Card';
import { getEnabledFavorites, readProgramme } from '../../../subjects/stars/programme';
import { ListClock } from '../list/ListClock';
import { MyAgendaList } from './MyAgendaList';
import { withFavorites } from './withFavorites';
import { withUpdate } from './withUpdate';

declare module '../../../core/records' {
  interface MobileAppComponent {
    /** The kinds of entries in a my-agenda; all when left out. */
    Show?: string | string[] | null;
  }
}

/** By then the platform knows of the meeting that has just been agreed. */
const PENDING_REFRESH_DELAY_MS = 1000;
const PENDING_REFRESHES = 'refreshMyAgendaComponentIds';

/** An open my-agenda card. The device keeps its entries, with the starred items among them, for when it is offline. */
export class MyAgendaModel {
  readonly store: RecordStore<MyAgenda>;
  readonly list: MyAgendaList;
  readonly clock = new ListClock();
  readonly isLoading = signal(true);
  /** True once the device's copy has been read. The list isn't stored before: that would overwrite the copy. */
  private readonly isOpen = signal(false);
  private readonly endings: (() => void)[];

  constructor(readonly card: Card) {
    const entry = { ...stores.MyAgendas, loaded: () => this.onLoaded() };
    this.store = new RecordStore(entry, card.component.Id);
    this.list = new MyAgendaList(this.store);
    this.endings = [
      effect(() => {
        if (this.isOpen.value && getEnabledFavorites()) untracked(() => this.onFavoritesChanged());
      }),
      on('sessionsUpdated', (message) => {
        this.store.replace(this.store.records.map((entry) => withUpdate(entry, message)));
      }),
    ];
  }

  /** On every show: first what the device has, then what the platform says. */
  async onmyAgendasShow() {
    this.clock.start();
    readProgramme();
    this.refreshIfPending();
    await this.whileLoading(async () => {
      if (!this.isOpen.peek()) await this.open();
      this.list.autoScroll();
      const isEmpty = this.store.records.length === 0;
      await this.load();
      if (isEmpty) this.list.autoScroll();
    });
  }

  onmyAgendasHide() {
    this.clock.stop();
  }

  /** The refresh button, and pulling down the list. Answers whether it is up to date. */
  readonly onRefresh = () => this.whileLoading(() => pullRefresh(this.store));

  /** The entry as it is now. */
  find(id: string) {
    return this.store.records.find(({ Id }) => Id === id);
  }

  dispose() {
    this.onmyAgendasHide();
    for (const end of this.endings) end();
  }

  private async open() {
    await this.store.open().catch((error) => logFailure('Reading my agenda', error));
    this.isOpen.value = true;
    agendaListed.reach();
  }

  /** Without an answer the attendee keeps what is there, and isn't told: nobody asked. */
  private async load() {
    if (!isOnline()) return;
    await this.store.load().catch((error) => logFailure('Loading my agenda', error));
  }

  private async whileLoading<Result>(load: () => Promise<Result>) {
    this.isLoading.value = true;
    try {
      return await load();
    } finally {
      this.isLoading.value = false;
    }
  }

  private onLoaded() {
    this.addFavorites();
    agendaListed.reach();
  }

  private addFavorites() {
    const favorites = getEnabledFavorites();
    if (favorites) this.store.replace(withFavorites(this.store.records, favorites, this.card.component.Show));
  }

  private async onFavoritesChanged() {
    this.addFavorites();
    await this.store.store();
  }

  /** Once after a meeting of the attendee was agreed or called off. */
  private refreshIfPending() {
    const pending: string[] = JSON.parse(localStorage.getItem(PENDING_REFRESHES) || '[]');
    const others = pending.filter((id) => id !== this.card.component.Id);
    if (others.length === pending.length) return;
    localStorage.setItem(PENDING_REFRESHES, JSON.stringify(others));
    setTimeout(() => this.load(), PENDING_REFRESH_DELAY_MS);
  }
}
