/*
 * Describes the filter fields of a gallery as data, hands them to showFilter and acts on its
 * answer. The fields come from fieldsOf, their choices from the component and their values from a
 * copy of the shared filter, which is published on apply and dropped otherwise.
 */
import { signal } from '@preact/signals';
import { getMessage } from '../../../../core/app';
import { showFilter } from '../../../../subjects/filters/showFilter';
import type { GalleryComponent, GalleryName } from '../galleries';
import { type FilterName, fieldsOf, filter } from './ResourceGalleryFilter';

/** Shows the fields of one gallery. Those of the others keep their values, unless the attendee clears all. */
export async function onFilter(component: GalleryComponent, gallery: GalleryName) {
  // A separate signal, so that readers of the shared filter see no edit before apply.
  const values = signal(filter.peek());
  const answer = await showFilter({
    component,
    title: getMessage('Filter', 'Filter'),
    values,
    content: fieldsOf(gallery).map((name) => fieldOf(name, component)),
  });
  if (answer === 'apply') filter.value = values.peek();
  // Empties the fields of the other galleries as well.
  if (answer === 'clear') filter.value = {};
}

const LABELS: Record<FilterName, [key: string, text: string]> = {
  search: ['Search', 'Search'],
  theme: ['Theme', 'Theme'],
  keyword: ['Keyword', 'Keyword'],
  presentationTitle: ['PresentationTitle', 'Presentation Title'],
  firstName: ['FirstName', 'First Name'],
  lastName: ['LastName', 'Last Name'],
  organization: ['Organization', 'Organization'],
  bio: ['Biography', 'Biography'],
};

/**
 * The const assertions keep each kind a literal type, so the results form a union that can be told
 * apart by kind.
 */
function fieldOf(name: FilterName, { ThemeSubThemes, Keywords }: GalleryComponent) {
  const label = getMessage(...LABELS[name]);
  if (name === 'search') return { kind: 'search', name, label } as const;
  if (name === 'theme') return { kind: 'choice', name, label, options: optionsOf(name, ThemeSubThemes) } as const;
  if (name === 'keyword') return { kind: 'choice', name, label, options: optionsOf(name, Keywords) } as const;
  return { kind: 'text', name, label } as const;
}

/** What was chosen in another library narrows this one too, so it has to be seen here. */
function optionsOf(name: FilterName, choices: string[] | null | undefined) {
  // The set merges a current value that is already among the choices, and an unset one is filtered
  // out below. With 'Heat' as the choice and 'Trees' as the current value, both are offered.
  const offered = new Set([...(choices ?? []), filter.peek()[name] ?? '']);
  return [...offered].filter(Boolean).map((value) => ({ value, text: value }));
}
