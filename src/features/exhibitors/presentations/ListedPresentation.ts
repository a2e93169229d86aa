import { serverNow } from '../../../core/time/now';
import { instantOf } from '../../../core/time/wallClock';
import type { ExhibitorLivePresentation } from '../../../data/records/exhibitors';

/** A presentation with what is shown of its exhibitor. */
export interface ListedPresentation extends ExhibitorLivePresentation {
  Organization?: string | null;
  CompanyLogoUri?: string | null;
}

/** These follow the time. */
export const hasBegun = ({ StartDateTimeUtc }: ExhibitorLivePresentation) => instantOf(StartDateTimeUtc) <= serverNow();
export const hasEnded = ({ EndDateTimeUtc }: ExhibitorLivePresentation) => instantOf(EndDateTimeUtc) <= serverNow();
