import type { MobileAppComponent } from '../../core/records';
import { currentTimeIsBetweenWithAdjustment } from '../../core/time/DateHelper';
import type { UtcText } from '../../data/records/record';

interface VirtualExhibition {
  StartDateTimeUtc: UtcText;
  EndDateTimeUtc: UtcText;
}

declare module '../../core/records' {
  interface MobileAppComponent {
    /** When the staff of the stands can be reached through the app. */
    VirtualExhibitions?: VirtualExhibition[] | null;
    EnableLivePresentations?: boolean;
    /** What the event calls them. */
    LivePresentationsDescription?: string | null;
  }
}

/** Whether the stands are open to visitors from afar. Components that call this while drawing follow the time. */
export function hasCurrentVirtualExhibition({ VirtualExhibitions }: MobileAppComponent) {
  const within = (addFrom: number, addTo: number) =>
    VirtualExhibitions?.some(({ StartDateTimeUtc, EndDateTimeUtc }) =>
      currentTimeIsBetweenWithAdjustment(StartDateTimeUtc, EndDateTimeUtc, addFrom, addTo),
    ) ?? false;
  // Nobody is sent away for the minute between two exhibitions.
  return within(0, 0) || (within(0, 1) && within(-1, 0));
}
