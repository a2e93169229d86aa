import { batch, signal } from '@preact/signals';
import { remember } from '../../../core/remember';
import { type AgendaFilter, FILTERS, type FilterName, NO_FILTER } from './filterOptions';

/** What the attendee filters every agenda by. The device keeps it until the filter is cleared. */

const keyOf = (name: FilterName) => `${name}Filter`;

const readStored = () =>
  Object.fromEntries(FILTERS.map((name) => [name, localStorage.getItem(keyOf(name)) ?? ''])) as AgendaFilter;

/** What stands in the popup's fields. It filters when it is applied. */
export const fields = signal(readStored());
export const applied = signal(fields.peek());

export function applyFilter() {
  if (applied.peek() === fields.value) return;
  applied.value = fields.value;
  for (const name of FILTERS) remember(keyOf(name), fields.value[name]);
}

export function clearFilter() {
  batch(() => {
    fields.value = NO_FILTER;
    applied.value = NO_FILTER;
  });
  for (const name of FILTERS) localStorage.removeItem(keyOf(name));
}
