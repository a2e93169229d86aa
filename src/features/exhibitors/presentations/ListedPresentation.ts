import type { ExhibitorLivePresentation } from '../../../data/records/exhibitors';

/** A presentation with what is shown of its exhibitor. */
export interface ListedPresentation extends ExhibitorLivePresentation {
  Organization?: string | null;
  CompanyLogoUri?: string | null;
}
