import { signal } from '@preact/signals';
import { type Attributes, type ComponentType, h } from 'preact';
import type { MobileAppComponent } from '../../core/records';
import { PageStack } from '../../ui/PageStack';
import type { Entry } from '../entries/entries';
import type { NamedPages, PageName, PageTable } from '../pages';

/** An opened component: its pages, which stay as they are while the attendee is elsewhere. */
export class Card {
  readonly id: string;
  readonly component: MobileAppComponent;
  readonly stack: PageStack;
  /** True while this card is the one on screen. */
  readonly shown = signal(false);
  readonly advertShown = signal(false);
  readonly pageBannerShown = signal(true);

  constructor(
    { id, component }: Entry,
    root: ComponentType<{ card: Card }>,
    private readonly pages: PageTable,
  ) {
    this.id = id;
    this.component = component;
    this.stack = new PageStack(() => h(root, { card: this }));
    this.setBanners();
  }

  /** Opens a page of any feature by its name. */
  push<Name extends PageName>(name: Name, props: NamedPages[Name] & Attributes) {
    const page: ComponentType<NamedPages[Name] & { card: Card }> = this.pages[name];
    return this.stack.push(() => h(page, Object.assign({ card: this }, props)));
  }

  /** For pages that need the whole height; without arguments the organiser's choice holds again. */
  setBanners(showAdvert = this.component.ShowAds, showPageBanner = this.component.ShowPageBanner) {
    this.advertShown.value = showAdvert === true;
    this.pageBannerShown.value = showPageBanner !== false;
  }
}
