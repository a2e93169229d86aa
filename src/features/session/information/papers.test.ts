import { expect, test } from 'vitest';
import { authorsOf, logosOf } from './papers';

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
