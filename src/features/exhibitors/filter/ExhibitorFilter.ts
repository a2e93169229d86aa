/*
 * Holds what an exhibitor list is narrowed by and asks the attendee for it. The values are the
 * only state written: the test derives from them, and whether a filter is applied derives from the
 * test. Asking builds the fields from the exhibitors at hand and the organiser's marketing tags,
 * and writes the values once the popup has closed, which updates everything that follows them.
 */
import { computed, signal } from '@preact/signals';
import { getMessage } from '../../../core/app';
import type { MobileAppComponent } from '../../../core/records';
import type { Exhibitor } from '../../../data/records/exhibitors';
import type { FilterField, FilterValues } from '../../../subjects/filters/fields';
import { showFilter } from '../../../subjects/filters/showFilter';
import { type Criterion, matching } from './matching';
import { type MarketingTag, tagFields } from './tagFields';

declare module '../../../core/records' {
  interface MobileAppComponent {
    ExhibitorFilterMarketingTags?: MarketingTag[] | null;
  }
}

const HEIGHT = 750;

/**
 * What a page's exhibitors are narrowed by. The tab of their live presentations has another one: there a presentation
 * passes with its exhibitor.
 */
export class ExhibitorFilter {
  readonly values = signal<FilterValues>({});
  /** Null while everybody passes. */
  readonly test = computed(() => matching(this.values.value));
  /**
   * It follows the test and not the values, because fields that were emptied again leave values
   * behind but no test.
   */
  readonly isFilterApplied = computed(() => this.test.value !== null);

  /** Asks the attendee. What stands in the fields holds also when they are closed without a button. */
  async ask(component: MobileAppComponent, exhibitors: readonly Exhibitor[]) {
    // The fields write to a signal of their own, so the list isn't narrowed anew with each letter
    // typed.
    const typed = signal(this.values.peek());
    const tabs = [{ title: getMessage('Exhibitor', 'Exhibitor'), fields: fieldsFor(exhibitors) }];
    // The second tab exists only if the component has tags to offer.
    const tags = tagFields(component.ExhibitorFilterMarketingTags);
    if (tags.length > 0) tabs.push({ title: getMessage('Profile', 'Profile'), fields: tags });
    const answer = await showFilter<string>({ component, values: typed, content: { tabs }, maxHeight: HEIGHT });
    // Only "clear" empties the filter. Any other answer, closing included, keeps what was typed.
    this.values.value = answer === 'clear' ? {} : typed.peek();
  }
}

function fieldsFor(exhibitors: readonly Exhibitor[]): FilterField[] {
  const text = (name: Criterion, label: string) => ({ kind: 'text', name, label }) as const;
  // The choices are the values that occur among the exhibitors passed in, so an attendee isn't
  // offered a country from which nobody comes.
  const choice = (name: Criterion, label: string, member: 'State' | 'Country' | 'RankHeading') =>
    ({ kind: 'choice', name, label, options: optionsOf(exhibitors.map((exhibitor) => exhibitor[member])) }) as const;
  return [
    text('organization', getMessage('Organization', 'Organization')),
    text('representativeFirstName', getMessage('RepresentativeFirstName', 'Representative First Name')),
    text('representativeLastName', getMessage('RepresentativeLastName', 'Representative Last Name')),
    text('aboutExhibitor', getMessage('AboutExhibitor', 'About Exhibitor')),
    choice('state', getMessage('State', 'State'), 'State'),
    choice('country', getMessage('Country', 'Country'), 'Country'),
    choice('rankHeading', getMessage('Category', 'Category'), 'RankHeading'),
  ];
}

/** Organisers may write a choice as "its text|its value". */
const optionsOf = (values: (string | null | undefined)[]) =>
  [...new Set(values)]
    .filter((value) => typeof value === 'string' && value !== '')
    .sort()
    .map((choice) => {
      // "Germany|DE" shows Germany and stands for DE, while "Germany" alone serves as both text
      // and value.
      const [text = '', value = text] = choice?.split('|') ?? [];
      return { text, value };
    });
