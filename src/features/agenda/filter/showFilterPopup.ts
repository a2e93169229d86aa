/*
 * Describes the agenda filter as a list of fields, one search and five choices, and leaves the
 * showing to the shared showFilter. It passes on `fields` itself and not a copy of its values.
 */
import { getMessage } from '../../../core/app';
import type { MobileAppComponent } from '../../../core/records';
import { showFilter } from '../../../subjects/filters/showFilter';
import { fields } from './AgendaFilterHelper';
import type { FilterOptions } from './filterOptions';

/** Answers "apply", "clear" or "close". What stands in the fields stays there. */
export function showFilterPopup(component: MobileAppComponent, options: FilterOptions) {
  // The name serves twice, as the field's name and as the key to its options, so it has to be a
  // key of FilterOptions.
  const choice = (name: keyof FilterOptions, label: string) =>
    ({ kind: 'choice', name, label, options: options[name] }) as const;
  return showFilter({
    component,
    css: 'filterPopup',
    values: fields,
    content: [
      { kind: 'search', name: 'search', label: getMessage('Search', 'Search') },
      choice('type', getMessage('Type', 'Type')),
      choice('track', getMessage('Track', 'Track')),
      choice('keyword', 'Keyword'),
      choice('searchDate', getMessage('Date', 'Date')),
      choice('time', getMessage('Time', 'Time')),
    ],
  });
}
