/*
 * Checks which questions and options are left after filtering for a stand or for one session.
 */
import { expect, test } from 'vitest';
import { askedAtStand, askedInSession } from './leadQuestions';

test('a company asks, and offers, only what is meant for its stand or for this session', () => {
  const options = ['always', 'unlisted', 'here', 'elsewhere', 'never'].map((m_Item1) => ({ m_Item1 }));
  // Null means every session and an empty list means none. 'unlisted' has no entry here at all and
  // counts like null.
  const sessions = Object.entries({ always: null, here: ['s'], elsewhere: ['other'], never: [] });
  const ValidResponseSessionIds = sessions.map(([m_Item1, m_Item2]) => ({ m_Item1, m_Item2 }));
  const questions = [
    { QuestionId: 'everywhere', IncludeInSponsored: true, ValidResponseOptions: options, ValidResponseSessionIds },
    { QuestionId: 'here', IncludeInSponsored: true, SessionIds: ['s'] },
    { QuestionId: 'elsewhere', IncludeInSponsored: true, SessionIds: ['other'] },
    { QuestionId: 'at the stand', IncludeInSponsored: false, IncludeInExhibition: true },
  ];
  expect(askedAtStand(questions).map(({ QuestionId }) => QuestionId)).toEqual(['at the stand']);
  const asked = askedInSession(questions, 's');
  expect(asked.map(({ QuestionId }) => QuestionId)).toEqual(['everywhere', 'here']);
  // The first three are 'always', 'unlisted' and 'here'; 'elsewhere' names another session and
  // 'never' names none.
  expect(asked[0]?.ValidResponseOptions).toEqual(options.slice(0, 3));
});
