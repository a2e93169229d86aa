import { signal, untracked } from '@preact/signals';
import { type ComponentType, h } from 'preact';
import { getComponent } from '../../core/event';
import type { MobileAppComponent } from '../../core/records';
import { isCovered } from '../../ui/layers/Cover';
import { PageStack } from '../../ui/pages/PageStack';
import type { Entry } from '../entries/entries';
import { Place } from '../Place';

/** An opened component: its pages, which stay as they are while the attendee is elsewhere. */
export class Card extends Place {
  readonly id: string;
  readonly stack: PageStack;
  /** True while this card is the one on screen. */
  readonly shown = signal(false);
  readonly advertShown = signal(false);
  readonly pageBannerShown = signal(true);
  private readonly openedAs: MobileAppComponent;

  constructor({ id, component }: Pick<Entry, 'id' | 'component'>, root: ComponentType<{ card: Card }>) {
    super();
    this.id = id;
    this.openedAs = component;
    this.stack = new PageStack(() => h(root, { card: this }));
    this.stack.isInSight = () => this.isInSight();
    this.setBanners();
  }

  /** As it is now: a sign-in adds its tokens. */
  get component() {
    return untracked(() => getComponent(this.openedAs.Id)) ?? this.openedAs;
  }

  override isInSight() {
    return super.isInSight() && !isCovered();
  }

  override setBanners(showAdvert = this.component.ShowAds, showPageBanner = this.component.ShowPageBanner) {
    this.advertShown.value = showAdvert === true;
    this.pageBannerShown.value = showPageBanner !== false;
  }
}

/** The component of each component type that has a card. */
export type CardTable = Record<string, ComponentType<{ card: Card }>>;
