import type { UserDetails } from '../../../core/records';
import type { ShareFlags } from '../../../data/records/people';
import { type Links, withLinks } from '../../../subjects/people/socialLinks';
import { type Choices, choicesOf } from './consent';

/** Only what the attendee has changed: all else stays as they may have left it on another device. */
export type Changes = Partial<Omit<Choices, 'shares' | 'links'>> & {
  shares?: Partial<ShareFlags>;
  links?: Partial<Links>;
};

/** Also over earlier changes. */
export const withChanges = <Before extends Changes>(before: Before, changes: Changes): Before => ({
  ...before,
  ...changes,
  shares: { ...before.shares, ...changes.shares },
  links: { ...before.links, ...changes.links },
});

export function changesBetween(before: Choices, after: Choices): Changes {
  const { shares, links, ...others } = after;
  return { ...newIn(others, before), shares: newIn(shares, before.shares), links: newIn(links, before.links) };
}

/** The members that are not the same in the other record. */
export function newIn<Members extends object>(members: Members, before: Partial<Members>): Partial<Members> {
  const isNew = ([name, value]: [string, unknown]) =>
    JSON.stringify(value) !== JSON.stringify(before[name as keyof Members]);
  return Object.fromEntries(Object.entries(members).filter(isNew)) as Partial<Members>;
}

/** The attendee's record as a save leaves it. */
export function recordWith(attendee: UserDetails, changes: Changes): UserDetails {
  const { consentGiven, shares, bio, links, timezone } = withChanges(choicesOf(attendee), changes);
  return {
    ...attendee,
    ...shares,
    ConsentGiven: consentGiven,
    ForceAppConsentOnLogin: false,
    ForceAppConsentOnLoginNew: false,
    Bio: bio,
    PreferredTimezone: timezone,
    SocialMedia: withLinks(attendee.SocialMedia, links),
  };
}
