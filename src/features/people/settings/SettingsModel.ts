import { batch, computed, effect, signal, untracked } from '@preact/signals';
import { getMessage } from '../../../core/app';
import { getUserDetails } from '../../../core/attendee';
import { getMobileAppPreferences } from '../../../core/event';
import { logFailure } from '../../../core/log';
import * as MessageBox from '../../../core/MessageBox';
import { mayDiscard } from '../../../core/mayDiscard';
import { isOnline, whenBackOnline } from '../../../core/offline/connection';
import { Turns } from '../../../core/waiting/Turns';
import { underBriefMask, underMask } from '../../../core/waiting/underMask';
import { changeUserDetails } from '../../../data/configuration';
import { followDraft, keepDraft } from '../../../data/drafts';
import type { SurveyConfiguration } from '../../../data/records/live';
import { tellRefusal } from '../../../data/tellRefusal';
import { refreshAttendee } from '../../../login/attendeeData';
import type { Card } from '../../../navigation/cards/Card';
import { hasHomeCard } from '../../../navigation/entries/entries';
import { tabpanel } from '../../../navigation/Main';
import { SurveyForm } from '../../../subjects/surveys/SurveyForm';
import { type Changes, changesBetween, newIn, withChanges } from './changes';
import {
  type AttendeeAppConsentData,
  type Choices,
  choicesOf,
  isForced,
  mustAnswer,
  proposalOf,
  withAnswer,
  withDecision,
} from './consent';
import { type Answers, isWaiting, saveSettings, saves } from './savedSettings';
import { getAttendeeAppConsent, getProfileAnswers } from './settingsApi';

declare module '../../../core/records' {
  interface MobileAppComponent {
    /** "FullDetails" proposes them to those who haven't chosen yet. */
    PrivacyDefault?: string | null;
    DataConsentLanguageId?: string | number | null;
    ProfileSurvey?: SurveyConfiguration | null;
  }
}

const CHANGES_DRAFT = 'settings';
const ANSWERS_DRAFT = 'profileAnswers';

/** How the attendee appears, what they share, and their own settings: their record, with what they are changing. */
export class SettingsModel {
  private readonly loads = new Turns();
  /** Null until the platform has answered. */
  private readonly consent = signal<AttendeeAppConsentData | null>(null);
  /** As they stand in the attendee's record, which follows the platform. */
  private readonly saved = computed(() => {
    const attendee = getUserDetails();
    // A record that doesn't say "full details" may belong to somebody who has never chosen.
    const isAsked = this.loads.isWaiting.value && !attendee?.ConsentGiven;
    const isUnknown = !this.consent.value && (isAsked || mustAnswer(attendee));
    const proposal = proposalOf(this.consent.value ?? {}, this.card.component.PrivacyDefault);
    return attendee && withChanges(choicesOf(attendee), isUnknown ? { consentGiven: undefined } : proposal);
  });
  private readonly changes = signal<Changes>({});
  readonly choices = computed(() => this.saved.value && withChanges(this.saved.value, this.changes.value));

  /** Null until the earlier answers are there. Without it a save leaves them alone. */
  readonly profile = signal<SurveyForm | null>(null);
  private readonly savedAnswers = signal<Answers>({});
  readonly hasAnswers = signal(false);

  /** The attendee gets nowhere else before a save. */
  readonly isForced = computed(() => !isWaiting.value && isForced(this.consent.value, getUserDetails()));
  readonly isSaving = signal(false);
  private readonly isChanged = computed(() => JSON.stringify(this.saved.value) !== JSON.stringify(this.choices.value));
  readonly hasUnsaved = computed(() => !this.isSaving.value && (this.isChanged.value || this.hasNewAnswers()));
  private readonly endings = [
    whenBackOnline(() => this.card.shown.peek() && this.load()),
    followDraft<Changes>(CHANGES_DRAFT, {
      current: () => (this.isChanged.value ? this.changes.value : null),
      restore: (kept) => {
        this.changes.value = withChanges(kept, this.changes.peek());
      },
    }),
    // Answers can only be put back where the platform's own are.
    effect(() => {
      const form = this.profile.value;
      return untracked(() => form?.follow(ANSWERS_DRAFT, () => this.newAnswers()));
    }),
  ];

  constructor(readonly card: Card) {}

  onShow() {
    return this.load();
  }

  /** What was left without a save is gone. Answers that the page never got to show are no such thing. */
  onHide() {
    this.changes.value = {};
    if (!this.hasNewAnswers()) return;
    this.profile.value = null;
    keepDraft(ANSWERS_DRAFT, null);
  }

  mayLeave() {
    return mayDiscard(this.hasUnsaved.peek());
  }

  dispose() {
    for (const end of this.endings) end();
  }

  change(change: Partial<Choices>) {
    const [saved, choices] = [this.saved.peek(), this.choices.peek()];
    if (saved && choices) this.changes.value = changesBetween(saved, { ...choices, ...change });
  }

  async onUpdate() {
    const choices = this.choices.peek();
    if (!choices || this.isSaving.peek()) return;
    this.isSaving.value = true;
    if (await this.confirmDecision(choices)) {
      const report = { what: 'Saving the settings', text: getMessage('UpdateFailed') };
      await underBriefMask(() => this.save(choices), report);
    }
    this.isSaving.value = false;
  }

  /** Another device may have changed everything since. What the attendee is changing here stays. */
  private async load(): Promise<void> {
    // While a save is on its way the platform would answer with what it is about to replace.
    if (!getUserDetails() || this.isSaving.peek() || !isOnline()) return;
    const isInTurn = this.loads.beginAnew();
    const isCurrent = saves.begin();
    const consent = await this.loadConsent();
    const attendee = getUserDetails();
    if (!isInTurn() || !consent || !attendee) return;
    if (!isCurrent()) return this.load();
    // What still waits on this device holds a decision, though the platform knows of none yet.
    this.consent.value = isWaiting.peek() ? { ...consent, AttendeeAppConsent: undefined } : consent;
    await changeUserDetails(withAnswer(attendee, consent));
    await this.loadProfileSurvey(isInTurn).catch((error) => logFailure('Loading the profile answers', error));
  }

  /** Only those who have to answer wait for as long as it takes. */
  private async loadConsent() {
    const wait = mustAnswer(getUserDetails()) ? underMask : underBriefMask;
    try {
      const asked = () => Promise.all([getAttendeeAppConsent(this.card.component.Id), refreshAttendee()]);
      return (await wait(asked))[0];
    } catch (error) {
      const report = { what: 'Loading the consent', text: getMessage('UnableToFetchAttendeeAppConsent') };
      if (this.card.shown.peek()) tellRefusal(report, error);
      else logFailure(report.what, error);
      return null;
    }
  }

  private async loadProfileSurvey(isInTurn: () => boolean) {
    const survey = this.card.component.ProfileSurvey;
    const answers = await getProfileAnswers(survey?.Id ?? '');
    if (!isInTurn() || this.hasNewAnswers()) return;
    const form = survey ? new SurveyForm(survey, { answers, datesStartEmpty: true }) : null;
    batch(() => {
      this.profile.value = form;
      this.savedAnswers.value = form?.values() ?? {};
      this.hasAnswers.value = true;
    });
  }

  private newAnswers = () => newIn(this.profile.value?.values() ?? {}, this.savedAnswers.value);
  private hasNewAnswers = () => Object.keys(this.newAnswers()).length > 0;

  /** Every save tells the platform how they appear. Who has left that as it was isn't asked again. */
  private async confirmDecision({ consentGiven }: Choices) {
    if (consentGiven === undefined) {
      const text = getMessage('PleaseChooseOptionAbove', 'Please choose how you want to appear.');
      MessageBox.alert(getMessage('Error', 'Error'), text);
      return false;
    }
    const isNew = this.isUndecided() || consentGiven !== this.saved.peek()?.consentGiven;
    if (!isNew || consentGiven) return true;
    const { WithdrawConsentConfirmationHeading: heading, WithdrawConsentConfirmationText: text } =
      this.consent.peek() ?? {};
    return !(heading || text) || MessageBox.confirm(heading ?? '', text ?? '');
  }

  private isUndecided() {
    const { AttendeeAppConsent: decision } = this.consent.peek() ?? {};
    return decision ? decision === 'NoneConsentRecorded' : mustAnswer(getUserDetails());
  }

  private async save(choices: Choices) {
    const changes = this.changes.peek();
    const answers = this.newAnswers();
    const state = await saveSettings({
      componentId: this.card.component.Id,
      changes: this.isUndecided() ? withDecision(changes, choices) : changes,
      answers,
    });
    if (state === 'refused') return;
    if (state === 'waiting' && !isOnline()) {
      const promise = getMessage('OfflineSettings', 'Your changes will be sent when you are online again.');
      MessageBox.alert(getMessage('Offline', 'Offline'), promise);
    }
    const AttendeeAppConsent = getUserDetails()?.ConsentGiven ? 'ConsentGiven' : 'ConsentWithdrawn';
    this.consent.value = { ...this.consent.peek(), AttendeeAppConsent };
    this.savedAnswers.value = { ...this.savedAnswers.peek(), ...answers };
    // Whoever went on typing during a slow save isn't done with the page.
    if (this.changes.peek() !== changes) return;
    this.changes.value = {};
    const preferences = getMobileAppPreferences();
    if (this.card.shown.peek() && preferences && hasHomeCard(preferences)) tabpanel.peek()?.showFirst();
  }
}
