import { computed, type ReadonlySignal } from '@preact/signals';
import { getComponent } from '../../core/event';
import type { MobileAppComponent } from '../../core/records';
import { currentItem, type ProgrammeItem } from '../../data/programme/programme';
import type { Agenda } from '../../data/records/agenda';
import { Card } from '../../navigation/cards/Card';
import type { Place } from '../../navigation/Place';

declare module '../../core/records' {
  interface MobileAppComponent {
    /** Papers name those who present them together with the speaker. */
    IncludePresentingAuthors?: boolean;
    IncludeNonPresentingAuthors?: boolean;
  }
}

export type SessionProps = ProgrammeItem & { place: Place };

/** What the session's own tools are opened with. */
export type ToolProps = ProgrammeItem & { title: string };
export type ToolPageProps = ToolProps & { place: Place };

/** Which session a page shows, and where. */
export interface SessionContext {
  /** Follows the organiser's changes. */
  item: ReadonlySignal<Agenda>;
  /** The agenda that holds it. */
  componentId: string;
  place: Place;
  /** Says how keywords and authors are shown: the card that the page opened in, else the item's agenda. */
  component: MobileAppComponent | undefined;
}

export const contextOf = ({ item, componentId, place }: SessionProps): SessionContext => ({
  item: computed(() => currentItem(item, componentId)),
  componentId,
  place,
  component: place instanceof Card ? place.component : getComponent(componentId),
});
