/*
 * Checks which co-authors and affiliations `authorsOf` lets through for each set of flags, how
 * `logosOf` evens out its input, and that `speakersOf` moves a talk by as much as its session.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { setAppConfiguration } from '../../../core/app';
import type { MobileAppConfiguration } from '../../../core/records';
import { authorsOf, logosOf, speakersOf } from './papers';

afterEach(() => vi.unstubAllEnvs());

/**
 * Number 2 belongs to nobody, so it must not come out. The text '3, 1' has a space to strip, and
 * its numbers come back as 1 and 3, in the order of `AuthorAffiliations`.
 */
const PAPER = {
  Id: 'p',
  CoAuthors: [{ Id: 'a', Affiliations: '3, 1' }, { Id: 'b' }],
  CoAuthorsNonPresenting: [{ Id: 'c', Affiliations: '4' }],
  AuthorAffiliations: [1, 2, 3, 4].map((number) => ({ Number: number, Affiliation: '' })),
};

test.each([
  [{}, 0, []],
  [{ IncludePresentingAuthors: true }, 2, [1, 3]],
  [{ IncludePresentingAuthors: true, IncludeNonPresentingAuthors: true }, 3, [1, 3, 4]],
])('with %j a paper names %d more people and the affiliations %j', (flags, people, numbers) => {
  const { presenting, others, affiliations } = authorsOf(PAPER, flags);
  expect(presenting.length + others.length).toBe(people);
  expect(affiliations.map((entry) => entry.Number)).toEqual(numbers);
});

test('a single logo may come as text, and four at most take turns', () => {
  expect([null, '', 'one', [...'abcde']].map(logosOf)).toEqual([[], [], ['one'], [...'abcd']]);
});

test.each([
  ['by their own clock', '', '1015'],
  ['by the event’s clock', 'EventTimeZone', '1615'],
])('whoever reads the session %s reads its talks by the same', (_, PreferredTimezone, start) => {
  // New York is four hours behind UTC in May, so the session's 14:00 UTC is read as 1000 instead
  // of 1600, and the talk goes from 1615 to 1015.
  vi.stubEnv('TZ', 'America/New_York');
  setAppConfiguration({ UserDetails: { Id: 'me', PreferredTimezone } } as MobileAppConfiguration);
  const session = { Id: 's', StartTime: '1600', StartDateTimeUtc: '2030-05-14T14:00:00Z' };
  const [talk] = speakersOf({ ...session, SessionSpeakers: [{ Id: 'a', StartTime: '1615' }] });
  expect(talk?.StartTime).toBe(start);
});
