import type { UserDetails } from '../../../core/records';
import type { SharedDetail, ShareFlags } from '../../../data/records/people';
import type { Links } from '../../../subjects/people/socialLinks';

/** What the platform knows of the attendee's consent. */
export type AttendeeAppConsentData = Partial<ShareFlags> & {
  AttendeeAppConsent?: 'ConsentGiven' | 'ConsentWithdrawn' | 'NoneConsentRecorded';
  WithdrawConsentConfirmationHeading?: string | null;
  WithdrawConsentConfirmationText?: string | null;
};

/** All that the page saves, but for the profile answers. */
export interface Choices {
  /** Full details, or else a short name. */
  consentGiven: boolean;
  shares: ShareFlags;
  bio: string;
  links: Links;
  timezone: string;
}

/** What is ticked when the page opens. */
export function consentShown(reply: AttendeeAppConsentData, attendee: UserDetails, privacyDefault?: string | null) {
  const isPreset = reply.AttendeeAppConsent === 'NoneConsentRecorded' && privacyDefault === 'FullDetails';
  const isShared = (detail: SharedDetail) => reply[`Share${detail}`] === true;
  const shares: ShareFlags = {
    ShareFullName: isPreset || isShared('FullName'),
    SharePosition: isShared('Position'),
    ShareOrganization: isShared('Organization'),
    SharePrimaryAddress: isShared('PrimaryAddress'),
    SharePrimaryEmail: isShared('PrimaryEmail'),
    ShareWorkPhone: isShared('WorkPhone'),
    ShareMobilePhone: isShared('MobilePhone'),
    SharePhoto: isShared('Photo') && Boolean(attendee.PhotoUri),
    ShareSocialMedia: isShared('SocialMedia'),
  };
  return { consentGiven: isPreset || reply.AttendeeAppConsent === 'ConsentGiven', shares };
}

/** Full details include the full name. The short name leaves its box as it is. */
export const withConsent = (choices: Choices, consentGiven: boolean): Choices => ({
  ...choices,
  consentGiven,
  shares: { ...choices.shares, ShareFullName: consentGiven || choices.shares.ShareFullName },
});

export const isFullNameLocked = ({ consentGiven, shares }: Choices) => consentGiven && shares.ShareFullName;

export const mustAnswer = (attendee: UserDetails | null) =>
  Boolean(attendee?.ForceAppConsentOnLogin && attendee.ForceAppConsentOnLoginNew);

export const isForced = (reply: AttendeeAppConsentData, attendee: UserDetails) =>
  mustAnswer(attendee) && reply.AttendeeAppConsent === 'NoneConsentRecorded';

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
