import type { peopleBy } from '../../../data/stores/peopleBy';
import type { NameOrder } from '../../../subjects/people/appearance';
import type { PersonLine } from '../../../subjects/people/Person';

declare module '../../../core/records' {
  interface MobileAppComponent {
    DisplayOrder?: string | null;
    /** Photos, and with them the green dots. */
    IncludePhoto?: boolean;
  }
}

/** What the organiser's choice makes of a list of people. */
export interface DisplayOrder {
  by: keyof typeof peopleBy;
  name: NameOrder;
  lines: readonly PersonLine[];
}

export const POSITION_FIRST = ['Name', 'Position', 'Organization'] as const;
export const ORGANIZATION_FIRST = ['Name', 'Organization', 'Position'] as const;

/** `usualLines` hold where the organiser has chosen nothing. */
export function displayOrderOf(setting: string | null | undefined, usualLines: readonly PersonLine[]): DisplayOrder {
  switch (setting) {
    case 'FirstName':
    case 'First Name':
      return { by: 'FirstName', name: 'FirstName', lines: POSITION_FIRST };
    case 'LastName':
    case 'Last Name':
      return { by: 'LastName', name: 'LastName', lines: POSITION_FIRST };
    case 'Organization':
      return { by: 'Organization', name: 'FirstName', lines: ['Organization', 'Name', 'Position'] };
    default:
      return { by: 'LastName', name: 'FirstName', lines: usualLines };
  }
}
