import { computed, signal } from '@preact/signals';
import { logFailure } from '../../../core/log';
import { processTrackingPoint } from '../../../data/collectors/TrackingPointsCollector';
import { readProgramme } from '../../../data/programme/programme';
import type { ResourceGalleryDocument } from '../../../data/records/content';
import type { Card } from '../../../navigation/cards/Card';
import { GALLERY_TYPES } from '../../../subjects/documents/ResourceGalleryHelper';
import { FilterButton } from '../../../subjects/filters/FilterButton';
import { ListModel } from '../../../subjects/lists/ListModel';
import { ResourceDetail } from './detail/ResourceDetail';
import { onFilter } from './filter/onFilter';
import { filter, matching, narrows } from './filter/ResourceGalleryFilter';
import { enabledGalleries, GALLERIES, type GalleryComponent, type GalleryName, isIn, tabsOf } from './galleries';
import { libraryOf } from './libraries';
import { openDocument } from './openDocument';

const PAGE_SIZE = 20;

const { compare } = new Intl.Collator();
const sortName = ({ DisplayName }: ResourceGalleryDocument) => DisplayName?.toUpperCase() ?? '';

/** A presenter's document shares its star with its session, which `getItemId` tells by this member. */
const starrable = (document: ResourceGalleryDocument) =>
  isIn('presenter')(document) ? { ...document, AttachedAuthors: [] } : document;

/** A library: which tab is open, and how many of the documents that pass the filter it shows. */
export class ResourceGalleryModel extends ListModel<ResourceGalleryDocument> {
  readonly component: GalleryComponent = this.card.component;
  /** The tab strip writes it. Where the organiser has enabled no gallery, the posters show. */
  readonly activeTab = signal<string>(enabledGalleries(this.component)[0]?.name ?? 'poster');
  readonly gallery = computed(() => GALLERIES.find(({ name }) => name === this.activeTab.value) ?? GALLERIES[0]);
  readonly tabs = computed(() => tabsOf(this.component, this.store.records));
  readonly filterButton = (
    <FilterButton
      isFiltered={computed(() => narrows(this.gallery.value.name, filter.value))}
      onClick={() => onFilter(this.component, this.gallery.peek().name)}
    />
  );

  private readonly all = computed(() => this.store.records.map(starrable));
  private readonly pages = signal(1);

  /** A new value stands for another list, which is read from its top. */
  readonly question = computed((): [GalleryName, typeof filter.value] => [this.gallery.value.name, filter.value]);
  private readonly found = computed(() => {
    const [name, values] = this.question.value;
    return this.all.value.filter(isIn(name)).filter(matching(name, values));
  });

  /** Pages are cut before sorting: a later page brings documents between the earlier ones. */
  readonly documents = computed(() =>
    this.found.value
      .slice(0, this.pages.value * PAGE_SIZE)
      .sort((one, other) => compare(sortName(one), sortName(other))),
  );

  constructor(card: Card) {
    super(card, libraryOf(card.component.Id));
    let visited = this.gallery.peek();
    this.endings.push(
      this.question.subscribe(() => {
        this.pages.value = 1;
      }),
      this.gallery.subscribe((gallery) => {
        if (gallery !== visited) processTrackingPoint(gallery.visit);
        visited = gallery;
      }),
      // Newer data may have no document for the open tab.
      this.tabs.subscribe((tabs) => tabs.some(({ id }) => id === this.activeTab.peek()) || this.selectFirstTab()),
    );
  }

  readonly nextPage = () => {
    if (this.found.peek().length > this.documents.peek().length) this.pages.value += 1;
  };

  readonly onResourceTap = (document: ResourceGalleryDocument) => {
    if (document.GalleryType !== GALLERY_TYPES.onDemand) {
      const latest = () => starrable(this.store.latest(document));
      this.card.stack.push(() => <ResourceDetail document={latest()} card={this.card} />);
      return;
    }
    openDocument(document, this.card);
    if (document.DocumentFormat === 'Video') processTrackingPoint('OnDemandSessionGalleryViewedVideo', document.Id);
  };

  override onShow() {
    this.selectFirstTab();
    return super.onShow();
  }

  /** Documents tell of their sessions. */
  protected override onOpened() {
    readProgramme().catch((error) => logFailure('Reading the programme', error));
  }

  private selectFirstTab() {
    this.activeTab.value = this.tabs.peek()[0]?.id ?? this.activeTab.peek();
  }
}
