import type { Person } from '../../../data/records/people';
import type { Arrangement } from '../../../data/stores/arrange';
import { initialOf } from '../../../data/stores/headings';
import type { NameOrder } from '../../../subjects/people/appearance';
import type { PersonLine } from '../../../subjects/people/Person';

declare module '../../../core/records' {
  interface MobileAppComponent {
    DisplayOrder?: string | null;
    /** Photos, and with them the green dots. */
    IncludePhoto?: boolean;
  }
}

type Key = 'FirstName' | 'LastName' | 'Organization';

/** What the organiser's choice makes of a list of people. */
export interface DisplayOrder {
  by: Key;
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

const arrangedBy = (by: Key) =>
  ({
    sort: ['LastName', 'FirstName'],
    group: { heading: (person: Pick<Person, Key>) => initialOf(person[by]), by },
  }) satisfies Arrangement<Pick<Person, Key>>;

/** Made once: a list that is arranged as before isn't sorted anew. */
const ARRANGEMENTS = {
  FirstName: arrangedBy('FirstName'),
  LastName: arrangedBy('LastName'),
  Organization: arrangedBy('Organization'),
};

export const arrangementOf = ({ by }: DisplayOrder) => ARRANGEMENTS[by];
