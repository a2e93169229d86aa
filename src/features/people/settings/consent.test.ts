import { describe, expect, it } from 'vitest';
import { addressOf, linksShown, withLinks } from '../../../subjects/people/socialLinks';
import { changesBetween, recordWith, withChanges } from './changes';
import {
  type AttendeeAppConsentData,
  type Choices,
  choicesOf,
  isFullNameLocked,
  proposalOf,
  withAnswer,
  withConsent,
} from './consent';

const ATTENDEE = { Id: 'me', SessionId: '' };

const shown = (answer: AttendeeAppConsentData, proposed?: string | null) =>
  withChanges(choicesOf(withAnswer(ATTENDEE, answer)), proposalOf(answer, proposed));

const told = (choices: Choices) =>
  [
    choices.consentGiven ? 'full' : 'short',
    choices.shares.ShareFullName && 'ticked',
    isFullNameLocked(choices) && 'locked',
  ]
    .filter(Boolean)
    .join(' ');

it.each([
  ['NoneConsentRecorded', 'FullDetails', false, 'full ticked locked'],
  ['NoneConsentRecorded', 'Short', false, 'short'],
  ['NoneConsentRecorded', null, true, 'short ticked'],
  ['ConsentWithdrawn', 'FullDetails', false, 'short'],
  ['ConsentGiven', null, false, 'full'],
] as const)(
  'opens %s, proposing %s, name shared %s, as "%s"',
  (AttendeeAppConsent, proposed, ShareFullName, expected) => {
    const choices = shown({ AttendeeAppConsent, ShareFullName }, proposed);
    expect(told(choices)).toBe(expected);
    expect(told(withConsent(choices, true))).toBe('full ticked locked');
    expect(told(withConsent(withConsent(choices, true), false))).toBe('short ticked');
  },
);

it('keeps the answer for a box that is hidden, but shares no photo that isn’t there', () => {
  const { shares } = shown({ SharePosition: true, SharePhoto: true });
  expect(shares).toMatchObject({ SharePosition: true, SharePhoto: false });
});

it('lays only what was changed here over what another device has saved meanwhile', () => {
  const opened = choicesOf({ ...ATTENDEE, Bio: 'Old', SocialMedia: [] });
  const saved = withConsent({ ...opened, links: { ...opened.links, youtube: 'films.org/ida' } }, true);
  const elsewhere = {
    ...ATTENDEE,
    Bio: 'New',
    PhotoUri: 'new.jpg',
    SharePhoto: true,
    SocialMedia: [{ Font: 'fab fa-instagram', Link: 'https://example.org/ida' }],
  };
  const changes = changesBetween(opened, saved);
  const record = recordWith(elsewhere, changes);
  expect(record).toMatchObject({ Bio: 'New', PhotoUri: 'new.jpg', SharePhoto: true, ConsentGiven: true });
  expect(record.SocialMedia?.map(({ Link }) => Link)).toEqual(['https://example.org/ida', 'https://films.org/ida']);
  expect(recordWith(record, changes)).toEqual(record);
});

describe('own links', () => {
  const handle = { Font: 'fab fa-twitter', Link: 'https://twitter.com/search?q=@ida' };
  const first = { Font: 'fab fa-linkedin', Link: 'http://example.org/ida', Color: 'blue' };
  const second = { Font: 'fab fa-linkedin', Link: 'https://example.org/studio' };
  const entries = [handle, first, second];

  it('are shown short, and stay whole when saved unchanged', () => {
    expect(linksShown(entries)).toMatchObject({ twitter: '@ida', linkedin: 'example.org/ida', facebook: '' });
    expect(withLinks(entries, linksShown(entries))).toEqual(entries);
  });

  it('are changed, removed and added', () => {
    const typed = { ...linksShown(entries), twitter: '', linkedin: 'example.org/new', youtube: 'http://films.org' };
    expect(withLinks(entries, typed)).toEqual([
      { ...first, Link: 'https://example.org/new' },
      second,
      { Font: 'fab fa-youtube-square', Link: 'http://films.org' },
    ]);
  });

  it.each([
    ['twitter', '@ida', 'https://twitter.com/search?q=@ida'],
    ['twitter', 'ida', 'https://twitter.com/search?q=@ida'],
    ['instagram', '@ida.trees', 'https://www.instagram.com/ida.trees'],
    ['instagram', 'ida.trees', 'https://www.instagram.com/ida.trees'],
    ['linkedin', 'ida-bruun-5', 'https://www.linkedin.com/in/ida-bruun-5'],
    ['facebook', 'ida.bruun.5', 'https://www.facebook.com/ida.bruun.5'],
    ['linkedin', 'example.org', 'https://example.org'],
    ['instagram', 'Www.example.org', 'https://Www.example.org'],
    ['youtube', 'example.org:8080/@ida', 'https://example.org:8080/@ida'],
    ['globe', 'mailto:ida@example.org', 'mailto:ida@example.org'],
    ['globe', ' ', ''],
  ])('for %s, %j opens %j', (network, Link, address) => {
    expect(addressOf({ Font: `fab fa-${network}`, Link })).toBe(address);
  });
});
