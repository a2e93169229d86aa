/*
 * Turns what the settings page sends into changes to an attendee's record, and a record into the
 * answer about consent. JSON text goes through readJson first, and its members then go to
 * changesFrom or answersFrom. Nothing is stored here, so the caller has to save what comes back.
 * The share switches are built from SHARED_DETAILS in both directions, which keeps their names in
 * step.
 */
import { membersOf, textOf } from '../../../src/core/outsideData';
import { withLinks } from '../../../src/subjects/people/socialLinks';
import type { Account } from '../../EventContent';
import { Refusal } from '../../webServer';
import { SHARED_DETAILS } from './Profiles';

type Details = Account['details'];

const LONGEST_TEXT = 5000;

/** The members of a parameter that holds JSON text. */
export function readJson(parameters: URLSearchParams, name: string) {
  try {
    // A missing parameter becomes an empty string, which JSON.parse rejects, so it ends in the
    // same 400 as malformed text. The null check is needed because typeof null is 'object' too.
    const value: unknown = JSON.parse(parameters.get(name) ?? '');
    if (typeof value === 'object' && value !== null) return membersOf(value);
  } catch {
    // refused below, like any other value that is no record
  }
  throw new Refusal(400, `"${name}" can't be read.`);
}

/** What the settings page has sent, as members of the attendee's record. */
export function changesFrom(settings: Record<string, unknown>, before: Details): Partial<Details> {
  const text = (name: string) => textOf(settings[name]).slice(0, LONGEST_TEXT);
  // Sharing needs a strict true: a missing member or the text "true" counts as false. A save
  // therefore sets every share switch anew, and the page has to send all that are on.
  return {
    ...Object.fromEntries(SHARED_DETAILS.map((detail) => [`Share${detail}`, settings[`share${detail}`] === true])),
    ConsentGiven: settings.consentGiven === true,
    ForceAppConsentOnLogin: false,
    ForceAppConsentOnLoginNew: false,
    Bio: text('bio'),
    PreferredTimezone: settings.timezone ? 'EventTimeZone' : '',
    SocialMedia: withLinks(before.SocialMedia, {
      twitter: text('twitterHandle'),
      facebook: text('facebookUrl'),
      linkedin: text('linkedInUrl'),
      youtube: text('youTubeUrl'),
      pinterest: text('pinterestUrl'),
      instagram: text('instagramUrl'),
    }),
  };
}

export function consentOf(details: Details) {
  // The force flag outranks this choice. changesFrom clears it, so after a save the answer depends
  // on ConsentGiven alone.
  const chosen = details.ConsentGiven ? 'ConsentGiven' : 'ConsentWithdrawn';
  return {
    AttendeeAppConsent: details.ForceAppConsentOnLoginNew ? 'NoneConsentRecorded' : chosen,
    WithdrawConsentConfirmationHeading: 'Appear with a short name?',
    WithdrawConsentConfirmationText:
      'From now on the others will see your first name and an initial, without photo or workplace. Posts in which you are tagged keep your full name.',
    ...Object.fromEntries(SHARED_DETAILS.map((detail) => [`Share${detail}`, details[`Share${detail}`] === true])),
  };
}

export interface GivenAnswer {
  questionId: string;
  /**
   * One option, never a list: { q1: ['a', '', 'b'] } becomes two answers for q1, 'a' and 'b',
   * since empty values are dropped.
   */
  value: unknown;
}

/** A form's values, one answer for each chosen option. */
export const answersFrom = (values: Record<string, unknown>): GivenAnswer[] =>
  Object.entries(values).flatMap(([questionId, given]) =>
    [given]
      .flat()
      .filter((value) => value !== null && value !== '')
      .map((value) => ({ questionId, value })),
  );
