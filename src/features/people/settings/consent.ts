import type { UserDetails } from '../../../core/records';
import type { ShareFlags } from '../../../data/records/people';
import { type Links, linksShown } from '../../../subjects/people/socialLinks';
import type { Changes } from './changes';

/** What the platform knows of the attendee's consent. */
export type AttendeeAppConsentData = Partial<ShareFlags> & {
  AttendeeAppConsent?: 'ConsentGiven' | 'ConsentWithdrawn' | 'NoneConsentRecorded';
  WithdrawConsentConfirmationHeading?: string | null;
  WithdrawConsentConfirmationText?: string | null;
};

/** All that the page saves, but for the profile answers. */
export interface Choices {
  /** Full details, or else a short name. Undefined while it isn't known what they have chosen, if anything. */
  consentGiven: boolean | undefined;
  shares: ShareFlags;
  bio: string;
  links: Links;
  timezone: string;
}

/** The attendee's record says all that is chosen. */
export const choicesOf = (attendee: UserDetails): Choices => ({
  consentGiven: attendee.ConsentGiven === true,
  shares: { ...flagsOf(attendee), SharePhoto: attendee.SharePhoto === true && Boolean(attendee.PhotoUri) },
  bio: attendee.Bio ?? '',
  links: linksShown(attendee.SocialMedia),
  timezone: attendee.PreferredTimezone ? 'EventTimeZone' : '',
});

/** The members of the attendee's record for which the platform is asked on its own. */
export const withAnswer = (attendee: UserDetails, answer: AttendeeAppConsentData): UserDetails => ({
  ...attendee,
  ...flagsOf(answer),
  ConsentGiven: answer.AttendeeAppConsent === 'ConsentGiven',
});

const flagsOf = (record: Partial<ShareFlags>): ShareFlags => ({
  ShareFullName: record.ShareFullName === true,
  SharePosition: record.SharePosition === true,
  ShareOrganization: record.ShareOrganization === true,
  SharePrimaryAddress: record.SharePrimaryAddress === true,
  SharePrimaryEmail: record.SharePrimaryEmail === true,
  ShareWorkPhone: record.ShareWorkPhone === true,
  ShareMobilePhone: record.ShareMobilePhone === true,
  SharePhoto: record.SharePhoto === true,
  ShareSocialMedia: record.ShareSocialMedia === true,
});

/** To those who haven't chosen yet the organiser can propose full details. */
export function proposalOf(answer: AttendeeAppConsentData, privacyDefault?: string | null): Changes {
  const isProposed = answer.AttendeeAppConsent === 'NoneConsentRecorded' && privacyDefault === 'FullDetails';
  return isProposed ? { consentGiven: true, shares: { ShareFullName: true } } : {};
}

/** The first save decides how the attendee appears, even if they have left that as it was proposed. */
export const withDecision = (changes: Changes, { consentGiven, shares: { ShareFullName } }: Choices): Changes => ({
  ...changes,
  consentGiven,
  shares: { ...changes.shares, ShareFullName },
});

/** Full details include the full name. The short name leaves its box as it is. */
export const withConsent = (choices: Choices, consentGiven: boolean): Choices => ({
  ...choices,
  consentGiven,
  shares: { ...choices.shares, ShareFullName: consentGiven || choices.shares.ShareFullName },
});

export const isFullNameLocked = ({ consentGiven, shares }: Choices) => consentGiven && shares.ShareFullName;

export const mustAnswer = (attendee: UserDetails | null) =>
  Boolean(attendee?.ForceAppConsentOnLogin && attendee.ForceAppConsentOnLoginNew);

/** Also while nobody can say whether they have answered elsewhere. */
export const isForced = (reply: AttendeeAppConsentData | null, attendee: UserDetails | null) =>
  mustAnswer(attendee) && (reply?.AttendeeAppConsent ?? 'NoneConsentRecorded') === 'NoneConsentRecorded';

interface Context {
  componentId: string;
  languageId: unknown;
  surveyConfigurationId: string | null;
}

/** What the platform is sent, in its order. */
export function contactSettingsOf({ consentGiven, shares, bio, links, timezone }: Choices, context: Context) {
  return {
    consentGiven,
    componentId: context.componentId,
    languageId: context.languageId ?? null,
    sharePosition: shares.SharePosition,
    shareOrganization: shares.ShareOrganization,
    shareMobilePhone: shares.ShareMobilePhone,
    shareWorkPhone: shares.ShareWorkPhone,
    sharePrimaryEmail: shares.SharePrimaryEmail,
    shareSocialMedia: shares.ShareSocialMedia,
    sharePrimaryAddress: shares.SharePrimaryAddress,
    shareFullName: shares.ShareFullName,
    sharePhoto: shares.SharePhoto,
    bio,
    facebookUrl: links.facebook,
    linkedInUrl: links.linkedin,
    twitterHandle: links.twitter,
    instagramUrl: links.instagram,
    pinterestUrl: links.pinterest,
    youTubeUrl: links.youtube,
    timezone,
    surveyConfigurationId: context.surveyConfigurationId,
  };
}
