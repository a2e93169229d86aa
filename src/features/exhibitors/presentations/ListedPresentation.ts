import type { Exhibitor, ExhibitorLivePresentation } from '../../../data/records/exhibitors';

/** A presentation with what is shown of its exhibitor. */
export interface ListedPresentation extends ExhibitorLivePresentation {
  Organization?: string | null;
  CompanyLogoUri?: string | null;
}

export function withExhibitor(presentation: ExhibitorLivePresentation, exhibitor: Exhibitor | undefined) {
  return { ...presentation, Organization: exhibitor?.Organization, CompanyLogoUri: exhibitor?.Photo };
}
