import type { Exhibitor } from '../../../data/records/exhibitors';
import { type FilterValues, TICKED } from '../../../subjects/filters/fields';
import { plainText } from '../../../ui/Markup';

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
  aboutExhibitor: (exhibitor) => [profileOf(exhibitor)],
  state: ({ State }) => [State],
  country: ({ Country }) => [Country],
  rankHeading: ({ RankHeading }) => [RankHeading],
};

/** Reading markup takes time, and records are replaced, never changed. */
const profiles = new WeakMap<Exhibitor, string>();

function profileOf(exhibitor: Exhibitor) {
  const profile = profiles.get(exhibitor) ?? plainText(exhibitor.Profile ?? '');
  profiles.set(exhibitor, profile);
  return profile;
}

const isCriterion = (name: string): name is Criterion => Object.hasOwn(TEXTS, name);

/**
 * The rule behind a filter's values, or null where they ask for nothing. An exhibitor passes that meets any one of them;
 * the ticked tags are one together, and ask for all of them.
 */
export function matching(values: FilterValues) {
  const set = Object.entries(values).flatMap(([name, value]) => (value ? [{ name, value }] : []));
  if (set.length === 0) return null;
  const tags = set.flatMap(({ name, value }) => (value === TICKED && !isCriterion(name) ? [name] : []));
  const wanted = set.flatMap(({ name, value }) =>
    isCriterion(name) ? [{ textsOf: TEXTS[name], text: value.toLowerCase() }] : [],
  );
  return (exhibitor: Exhibitor) =>
    wanted.some(({ textsOf, text }) => textsOf(exhibitor).some((held) => held?.toLowerCase().includes(text))) ||
    (tags.length > 0 && tags.every((tag) => exhibitor.MarketingIds?.includes(tag)));
}
