/*
 * Holds the one shared filter and decides which documents it lets through. RULES gives each
 * gallery its own set of fields, with a test for each; fieldsOf, narrows and matching all go by
 * that table, so a field added there is listed, counted and applied together. Values of fields
 * that a gallery does not read are kept but have no effect in it.
 */
import { signal } from '@preact/signals';
import type { ResourceGalleryDocument } from '../../../../data/records/content';
import { holds } from '../../../../data/stores/search';
import type { FilterValues } from '../../../../subjects/filters/fields';
import type { GalleryName } from '../galleries';

export type FilterName =
  'search' | 'theme' | 'keyword' | 'presentationTitle' | 'firstName' | 'lastName' | 'organization' | 'bio';

export type ResourceGalleryFilter = FilterValues<FilterName>;

/** One for all tabs and all libraries, until it is cleared. */
export const filter = signal<ResourceGalleryFilter>({});

/**
 * Called with a filled value, as matching skips the empty ones.
 */
type Rule = (document: ResourceGalleryDocument, value: string) => boolean;
/**
 * A list counts as several texts: flat() opens it up, so each entry is tested by itself.
 */
type Texts = string | null | undefined | readonly (string | null)[];

/** Whether any of the texts holds the value, whatever the capitals. */
const within =
  (textsOf: (document: ResourceGalleryDocument) => Texts[]): Rule =>
  (document, value) =>
    textsOf(document)
      .flat()
      .some((text) => holds(text, value));

const OF_SESSIONS: Partial<Record<FilterName, Rule>> = {
  search: within((it) => [it.DisplayName, it.PosterBoard, it.SessionName, it.AuthorFirstNames, it.AuthorLastNames]),
  // Theme Heat and subtheme Trees make 'Heat - Trees', which starts with 'Heat' as well as with
  // 'Heat - Trees'. Capitals matter: 'heat' does not match.
  theme: ({ Theme, Subtheme, SubTheme }, value) => `${Theme ?? ''} - ${Subtheme || SubTheme || ''}`.startsWith(value),
  keyword: ({ Keywords }, value) => Keywords?.includes(value) ?? false,
};

/** The fields that each gallery reads, in the order in which its popup shows them. */
const RULES: Record<GalleryName, Partial<Record<FilterName, Rule>>> = {
  poster: {
    ...OF_SESSIONS,
    presentationTitle: within((it) => [it.DisplayName]),
    firstName: within((it) => [it.AuthorFirstNames]),
    lastName: within((it) => [it.AuthorLastNames]),
    organization: within((it) => [it.Organizations]),
    bio: within((it) => [it.Bio]),
  },
  presenter: OF_SESSIONS,
  exhibitor: {
    search: within((it) => [it.DisplayName, it.Description, it.Profile]),
    organization: within((it) => [it.Organization]),
  },
  onDemand: { search: within((it) => [it.DisplayName, it.Overview]) },
};

/**
 * String keys like these keep the order in which they were written, so the order in RULES is the
 * order of the fields.
 */
export const fieldsOf = (gallery: GalleryName) => Object.keys(RULES[gallery]) as FilterName[];

/**
 * Goes by this gallery's fields alone: a bio typed for the posters does not count as narrowing the
 * presenters.
 */
export const narrows = (gallery: GalleryName, values: ResourceGalleryFilter) =>
  fieldsOf(gallery).some((field) => values[field]);

/**
 * Every filled field has to pass, so an empty filter lets everything through. GalleryType is not
 * checked here.
 */
export const matching = (gallery: GalleryName, values: ResourceGalleryFilter) => (document: ResourceGalleryDocument) =>
  fieldsOf(gallery).every((field) => !values[field] || RULES[gallery][field]?.(document, values[field]));
