/*
 * Opens a search popup for the contacts card, sends the criteria to the platform and narrows the
 * contact store to the ids that come back. The typed values live in a signal handed to the popup,
 * the profile answers in a survey form made when its tab is first drawn, and `ask` sends both
 * together. The reply goes through `show`, which sets the applied mark, the store's filter and its
 * order in one go. Each search takes a turn first, so that an answer overtaken by a newer search
 * or by clearing changes nothing.
 */
import { computed, signal } from '@preact/signals';
import { getMessage } from '../../../../core/app';
import { Turns } from '../../../../core/waiting/Turns';
import { tellFailure, underBriefMask } from '../../../../core/waiting/underMask';
import type { MeetingHubContact } from '../../../../data/records/meetings';
import * as rest from '../../../../data/rest';
import { contactsBy } from '../../../../data/stores/peopleBy';
import type { Card } from '../../../../navigation/cards/Card';
import type { DirectoryStore } from '../../../../subjects/directories/DirectoryStore';
import type { FilterValues } from '../../../../subjects/filters/fields';
import { showFilter } from '../../../../subjects/filters/showFilter';
import { SurveyFields } from '../../../../subjects/surveys/SurveyFields';
import { SurveyForm } from '../../../../subjects/surveys/SurveyForm';
import { type ContactField, contactFields } from './contactFields';

const POPUP_HEIGHT = 610;

type Values = FilterValues<ContactField>;

/**
 * Narrows the contacts by what the platform finds for the attendee's criteria, and orders them. What was typed stays
 * in the popup until it is cleared, whether it is applied or not.
 */
export class ContactFilter {
  private readonly values = signal<Values>({});
  private profile: SurveyForm | null = null;
  /**
   * Null means that no search is applied. An empty set is a search that found nobody: it counts as
   * applied and lets no contact through.
   */
  private readonly found = signal<ReadonlySet<string> | null>(null);
  private readonly turns = new Turns();
  readonly isApplied = computed(() => this.found.value !== null);

  constructor(
    private readonly card: Card,
    private readonly contacts: DirectoryStore<MeetingHubContact>,
  ) {
    // Brings the store to a known state before anybody searches: no filter under the name `found`,
    // and the order by last name.
    this.show(null);
  }

  async showFilter() {
    const answer = await showFilter<ContactField>({
      component: this.card.component,
      values: this.values,
      maxHeight: POPUP_HEIGHT,
      css: 'meetingHubAdvancedSearch',
      content: {
        tabs: [
          { title: getMessage('Contact', 'Contact'), fields: contactFields(this.contacts.records) },
          { title: getMessage('Profile', 'Profile'), draw: () => this.drawProfile() },
        ],
      },
    });
    if (answer === 'clear') this.clear();
    if (answer === 'apply') await this.applyAdvancedSearch();
  }

  private drawProfile() {
    const { ProfileSurvey } = this.card.component;
    // The form is made once and kept over later drawings, so the answers survive a change of tab.
    // A component without a profile survey leaves it null: the tab is empty then, and `ask` sends
    // no answers.
    if (ProfileSurvey) this.profile ??= new SurveyForm(ProfileSurvey, { datesStartEmpty: true });
    return this.profile && <SurveyFields form={this.profile} />;
  }

  private clear() {
    // Comes first, because a search may still be waiting. Its answer would otherwise narrow the
    // list again after the attendee has cleared it.
    this.turns.outdate();
    this.values.value = {};
    this.profile = null;
    this.show(null);
  }

  /** Without an answer the list stays as it was, and the button in the bar says that it isn't narrowed. */
  private async applyAdvancedSearch() {
    const isInTurn = this.turns.begin();
    // Held for the whole search, so that the order applied with the answer is the one that was
    // asked for, even if the signal has got new values meanwhile.
    const values = this.values.peek();
    try {
      const found = await underBriefMask(() => this.ask(values));
      if (isInTurn()) this.show(found, values.orderBy);
    } catch (error) {
      const text = getMessage('UnableToSearchContacts', 'We could not search the contacts. Please try again.');
      if (isInTurn()) tellFailure({ what: 'Searching the contacts', text }, error);
    }
  }

  /**
   * Fields never filled in are sent as empty text, but country and order as null. These two use
   * `||`, so an emptied choice, which is '', becomes null as well.
   */
  private async ask({ firstName, lastName, position, organization, state, country, orderBy }: Values) {
    const criteria = {
      firstName: firstName ?? '',
      lastName: lastName ?? '',
      position: position ?? '',
      organization: organization ?? '',
      state: state ?? '',
      country: country || null,
      orderBy: orderBy || null,
      answers: this.profile?.answers() ?? [],
    };
    const reply = await rest.get<{ contactIds?: string[] | null } | null>('Component/GetContactIdsByAdvancedSearch', {
      json: JSON.stringify(criteria),
      surveyConfigurationId: this.card.component.ProfileSurvey?.Id,
    });
    // A reply of null, or one without ids, becomes null, which `show` takes as no narrowing. An
    // empty list stays a list and hides everybody.
    return reply?.contactIds ?? null;
  }

  private show(contactIds: readonly string[] | null, orderBy?: string) {
    const found = contactIds && new Set(contactIds);
    this.found.value = found;
    // Null is passed on to lift the filter, while an empty set is truthy and still gives a test.
    // With the ids 'a' and 'b' only those two contacts pass.
    this.contacts.filter('found', found && (({ Id }) => found.has(Id)));
    // An order that `contactsBy` doesn't hold, or none at all, falls back to the last name.
    this.contacts.arrange(contactsBy[orderBy as keyof typeof contactsBy] ?? contactsBy.LastName);
  }
}
