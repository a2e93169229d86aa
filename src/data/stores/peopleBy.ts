import type { Arrangement } from './arrange';
import { initialOf } from './headings';

const orderedBy = <Key extends string>(
  by: Key,
  sort: readonly Key[],
): Arrangement<{ readonly [Name in Key]?: string | null }> => ({
  sort,
  group: { heading: (person) => initialOf(person[by]), by },
});

/** People in the order of their names or their organisations, under the first letters. */
export const peopleBy = {
  FirstName: orderedBy('FirstName', ['LastName', 'FirstName']),
  LastName: orderedBy('LastName', ['LastName', 'FirstName']),
  Organization: orderedBy('Organization', ['LastName', 'FirstName']),
};

/** The same for the meeting hub, whose records bring members of their own to sort by. */
export const contactsBy = {
  FirstName: orderedBy('SortFirstName', ['SortLastName', 'SortFirstName']),
  LastName: orderedBy('SortLastName', ['SortLastName', 'SortFirstName']),
  Organization: orderedBy('SortOrganization', ['SortLastName', 'SortFirstName']),
};
