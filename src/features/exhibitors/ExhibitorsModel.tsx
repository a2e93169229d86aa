import { computed, signal } from '@preact/signals';
import { getMessage } from '../../core/app';
import type { Exhibitor } from '../../data/records/exhibitors';
import type { Card } from '../../navigation/cards/Card';
import { ListModel } from '../../subjects/lists/ListModel';
import { hasCurrentVirtualExhibition } from './exhibition';
import { exhibitorsOf } from './exhibitorStores';
import { ExhibitorFilter } from './filter/ExhibitorFilter';
import { ExhibitorPage } from './stand/ExhibitorPage';

export const TABS = { exhibitors: 'exhibitorsTab', presentations: 'livePresentationsTab' } as const;

/** The page of an exhibition: what its two tabs and the pages of its exhibitors share. */
export class ExhibitorsModel extends ListModel<Exhibitor> {
  readonly filter = new ExhibitorFilter();
  readonly presentationFilter = new ExhibitorFilter();
  /** The tab strip writes it. */
  readonly activeTab = signal<string>(TABS.exhibitors);

  readonly hasLogos = this.card.component.IncludePhoto === true;

  /** Whether the staff of the stands can be reached through the app. */
  readonly isExhibitionOn = computed(() => hasCurrentVirtualExhibition(this.card.component));
  readonly hasLivePresentations = computed(
    () => Boolean(this.card.component.EnableLivePresentations) && this.isExhibitionOn.value,
  );
  readonly showsPresentations = computed(
    () => this.hasLivePresentations.value && this.activeTab.value === TABS.presentations,
  );

  constructor(card: Card) {
    super(card, exhibitorsOf(card.component.Id));
    this.endings.push(
      this.filter.test.subscribe((test) => this.store.filter('filter', test)),
      () => this.store.filter('filter', null),
    );
  }

  /** As the event calls them. */
  get presentationsTitle() {
    return this.card.component.LivePresentationsDescription || getMessage('LivePresentations', 'Live Presentations');
  }

  /** The filter of the tab that is open. */
  get shownFilter() {
    return this.showsPresentations.value ? this.presentationFilter : this.filter;
  }

  override onTap(exhibitor: Exhibitor) {
    this.card.stack.push(() => <ExhibitorPage exhibitor={exhibitor} model={this} />);
  }

  readonly onFilter = () => this.shownFilter.ask(this.card.component, this.store.records);
}
