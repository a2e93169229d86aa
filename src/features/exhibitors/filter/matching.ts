import type { Exhibitor } from '../../../data/records/exhibitors';
import { holds } from '../../../data/stores/search';
import { type FilterValues, TICKED } from '../../../subjects/filters/fields';
import { searchableText } from '../../../ui/Markup';

/** What exhibitors can be found by, beside the organiser's tags. */
export type Criterion =
  | 'organization'
  | 'representativeFirstName'
  | 'representativeLastName'
  | 'aboutExhibitor'
  | 'state'
  | 'country'
  | 'rankHeading';

type Texts = (string | null | undefined)[];

const TEXTS: Record<Criterion, (exhibitor: Exhibitor) => Texts> = {
  organization: ({ Organization }) => [Organization],
  representativeFirstName: ({ Contacts }) => Contacts?.map(({ FirstName }) => FirstName) ?? [],
  representativeLastName: ({ Contacts }) => Contacts?.map(({ LastName }) => LastName) ?? [],
  aboutExhibitor: ({ Profile }) => [searchableText(Profile)],
  state: ({ State }) => [State],
  country: ({ Country }) => [Country],
  rankHeading: ({ RankHeading }) => [RankHeading],
};

const isCriterion = (name: string): name is Criterion => Object.hasOwn(TEXTS, name);

/**
 * The rule behind a filter's values, or null where they ask for nothing. An exhibitor passes that meets any one of them;
 * the ticked tags are one together, and ask for all of them.
 */
export function matching(values: FilterValues) {
  const set = Object.entries(values).flatMap(([name, value]) => (value ? [{ name, value }] : []));
  if (set.length === 0) return null;
  const tags = set.flatMap(({ name, value }) => (value === TICKED && !isCriterion(name) ? [name] : []));
  const wanted = set.flatMap(({ name, value }) => (isCriterion(name) ? [{ textsOf: TEXTS[name], value }] : []));
  return (exhibitor: Exhibitor) =>
    wanted.some(({ textsOf, value }) => textsOf(exhibitor).some((text) => holds(text, value))) ||
    (tags.length > 0 && tags.every((tag) => exhibitor.MarketingIds?.includes(tag)));
}
