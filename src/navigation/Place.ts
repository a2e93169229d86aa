import { computed, type ReadonlySignal } from '@preact/signals';
import { type Attributes, type ComponentChild, type ComponentType, h } from 'preact';
import { getMessage } from '../core/app';
import { OfflineBar } from '../core/offline/OfflineBar';
import { Cover } from '../ui/layers/Cover';
import type { PageStack } from '../ui/pages/PageStack';
import type { NamedPages, PageName, PageTable } from './pages';

let table: PageTable | undefined;

export function fillPages(pages: PageTable) {
  table = pages;
}

type PropsOf<Name extends PageName> = NamedPages[Name] & Attributes;

function drawPage<Name extends PageName>(name: Name, props: PropsOf<Name>, place: Place) {
  if (!table) throw new Error('No pages are known yet');
  const page: ComponentType<NamedPages[Name] & { place: Place }> = table[name];
  return h(page, Object.assign({ place }, props));
}

/** Where pages open: in a card, or over whatever is on screen. All that a page needs to know of its surroundings. */
export abstract class Place {
  abstract readonly stack: PageStack;
  /** True while it is the active card, even under a cover, or the cover on top. */
  abstract readonly shown: ReadonlySignal<boolean>;

  /** Nothing covers it. */
  isInSight() {
    return this.shown.value;
  }

  /** For pages that need the whole height; without arguments the organiser's choice holds again. Covers have none. */
  setBanners(_showAdvert?: boolean, _showPageBanner?: boolean) {}

  /** Opens a page of any feature by its name. */
  push<Name extends PageName>(name: Name, props: PropsOf<Name>) {
    const page = this.stack.push(() => drawPage(name, props, this));
    page.named = { name, props };
    return page;
  }
}

/** A page that needs no card, such as the room of a call. What it covers stays as it is until it is closed. */
export class CoveringPlace extends Place {
  readonly stack: PageStack;
  readonly shown = computed(() => this.cover.isOnTop);
  private readonly cover: Cover;

  constructor(draw: (place: CoveringPlace) => ComponentChild) {
    super();
    this.cover = new Cover(() => draw(this), { backLabel: getMessage('Back', 'Back'), bar: h(OfflineBar, {}) });
    this.stack = this.cover.stack;
  }

  close() {
    this.cover.close();
  }
}

/** Opens a page by its name, wherever the attendee is. */
export const openPage = <Name extends PageName>(name: Name, props: PropsOf<Name>) =>
  new CoveringPlace((place) => drawPage(name, props, place));
