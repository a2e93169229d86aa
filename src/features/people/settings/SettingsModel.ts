import { batch, signal } from '@preact/signals';
import { getMessage } from '../../../core/app';
import { getMyContactId, getUserDetails } from '../../../core/attendee';
import { getMobileAppPreferences } from '../../../core/event';
import { logFailure } from '../../../core/log';
import * as MessageBox from '../../../core/MessageBox';
import { isOnline, whenBackOnline } from '../../../core/offline/connection';
import { Turns } from '../../../core/waiting/Turns';
import { tellFailure, underBriefMask, underMask } from '../../../core/waiting/underMask';
import { processTrackingPoint } from '../../../data/collectors/TrackingPointsCollector';
import { changeUserDetails } from '../../../data/configuration';
import type { SurveyConfiguration } from '../../../data/records/live';
import type { Card } from '../../../navigation/cards/Card';
import { hasHomeCard } from '../../../navigation/entries/entries';
import { tabpanel } from '../../../navigation/Main';
import { linksShown, withLinks } from '../../../subjects/people/socialLinks';
import { SurveyForm } from '../../../subjects/surveys/SurveyForm';
import {
  type AttendeeAppConsentData,
  type Choices,
  consentShown,
  contactSettingsOf,
  isForced,
  mustAnswer,
} from './consent';
import { getAttendeeAppConsent, getProfileAnswers, updateContactSettings } from './settingsApi';

declare module '../../../core/records' {
  interface MobileAppComponent {
    /** "FullDetails" proposes them to those who haven't chosen yet. */
    PrivacyDefault?: string | null;
    DataConsentLanguageId?: string | number | null;
    ProfileSurvey?: SurveyConfiguration | null;
  }
}

/** How the attendee appears, what they share, and their own settings. Every show fills it anew from the platform. */
export class SettingsModel {
  /** Null until the platform has answered once. */
  readonly choices = signal<Choices | null>(null);
  /** The attendee gets nowhere else before a save. */
  readonly isForced = signal(false);
  readonly hasAnswers = signal(false);
  /** Null until the earlier answers are there. Without it a save leaves them alone. */
  readonly profile = signal<SurveyForm | null>(null);
  readonly isSaving = signal(false);
  private consent: AttendeeAppConsentData = {};
  private readonly shows = new Turns();
  readonly dispose = whenBackOnline(() => this.card.shown.peek() && !this.choices.peek() && this.onShow());

  constructor(readonly card: Card) {}

  async onShow() {
    // While a save is on its way the platform would answer with what it is about to replace.
    if (!getUserDetails() || this.isSaving.peek()) return;
    if (!isOnline()) {
      MessageBox.alert(getMessage('Offline'), getMessage('AppConsentOffline'));
      return;
    }
    const isInTurn = this.shows.beginAnew();
    const before = this.choices.peek();
    const consent = await this.loadConsent();
    // What the attendee has changed while a slow answer was on its way stays.
    if (!consent || !isInTurn() || this.choices.peek() !== before) return;
    this.fill(consent);
    await this.loadProfileSurvey(isInTurn).catch((error) => logFailure('Loading the profile answers', error));
  }

  change(change: Partial<Choices>) {
    const choices = this.choices.peek();
    if (choices) this.choices.value = { ...choices, ...change };
  }

  async onUpdate() {
    const choices = this.choices.peek();
    if (!choices) {
      MessageBox.alert(getMessage('Error'), getMessage('PleaseChooseOptionAbove'));
      return;
    }
    if (this.isSaving.peek()) return;
    this.isSaving.value = true;
    if (choices.consentGiven || (await this.confirmWithdrawal())) {
      const report = { what: 'Saving the settings', text: getMessage('UpdateFailed') };
      await underBriefMask(() => this.save(choices)).catch((error) => tellFailure(report, error));
    }
    this.isSaving.value = false;
  }

  /** Only those who have to answer wait for as long as it takes. */
  private async loadConsent() {
    const wait = mustAnswer(getUserDetails()) ? underMask : underBriefMask;
    try {
      return await wait(() => getAttendeeAppConsent(this.card.component.Id));
    } catch (error) {
      const report = { what: 'Loading the consent', text: getMessage('UnableToFetchAttendeeAppConsent') };
      if (this.card.shown.peek()) tellFailure(report, error);
      else logFailure(report.what, error);
      return null;
    }
  }

  private fill(consent: AttendeeAppConsentData) {
    const attendee = getUserDetails();
    if (!attendee) return;
    this.consent = consent;
    batch(() => {
      this.choices.value = {
        ...consentShown(consent, attendee, this.card.component.PrivacyDefault),
        bio: attendee.Bio ?? '',
        links: linksShown(attendee.SocialMedia),
        timezone: attendee.PreferredTimezone ? 'EventTimeZone' : '',
      };
      this.profile.value = null;
      this.isForced.value = isForced(consent, attendee);
    });
  }

  private async loadProfileSurvey(isInTurn: () => boolean) {
    const survey = this.card.component.ProfileSurvey;
    const answers = await getProfileAnswers(survey?.Id ?? '');
    if (!isInTurn()) return;
    this.profile.value = survey ? new SurveyForm(survey, { answers, datesStartEmpty: true }) : null;
    this.hasAnswers.value = true;
  }

  private async confirmWithdrawal() {
    const { WithdrawConsentConfirmationHeading: heading, WithdrawConsentConfirmationText: text } = this.consent;
    return !(heading || text) || MessageBox.confirm(heading ?? '', text ?? '');
  }

  private async save(choices: Choices) {
    const { Id: componentId, DataConsentLanguageId: languageId, ProfileSurvey } = this.card.component;
    const answers = this.profile.peek()?.values() ?? null;
    const surveyConfigurationId = answers && (ProfileSurvey?.Id ?? null);
    const settings = contactSettingsOf(choices, { componentId, languageId, surveyConfigurationId });
    const isTaken = await updateContactSettings(settings, answers);
    processTrackingPoint('ProfileUpdated', getMyContactId());
    if (!isTaken) throw new Error('The platform has refused the settings');

    await changeUserDetails({
      ...choices.shares,
      ConsentGiven: choices.consentGiven,
      ForceAppConsentOnLogin: false,
      ForceAppConsentOnLoginNew: false,
      Bio: choices.bio,
      PreferredTimezone: choices.timezone,
      SocialMedia: withLinks(getUserDetails()?.SocialMedia, choices.links),
    });
    this.isForced.value = false;
    const preferences = getMobileAppPreferences();
    // Whoever went on typing during a slow save isn't done with the page.
    const isDone = this.card.shown.peek() && this.choices.peek() === choices;
    if (isDone && preferences && hasHomeCard(preferences)) tabpanel.peek()?.showFirst();
  }
}
