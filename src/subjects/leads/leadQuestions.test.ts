import { expect, test } from 'vitest';
import { askedInSession } from './leadQuestions';

test('a sponsor asks, and offers, only what is meant for this session', () => {
  const options = ['always', 'unlisted', 'here', 'elsewhere', 'never'].map((m_Item1) => ({ m_Item1 }));
  const sessions = Object.entries({ always: null, here: ['s'], elsewhere: ['other'], never: [] });
  const ValidResponseSessionIds = sessions.map(([m_Item1, m_Item2]) => ({ m_Item1, m_Item2 }));
  const asked = askedInSession(
    [
      { QuestionId: 'everywhere', IncludeInSponsored: true, ValidResponseOptions: options, ValidResponseSessionIds },
      { QuestionId: 'here', IncludeInSponsored: true, SessionIds: ['s'] },
      { QuestionId: 'elsewhere', IncludeInSponsored: true, SessionIds: ['other'] },
      { QuestionId: 'at the stand', IncludeInSponsored: false },
    ],
    's',
  );
  expect(asked.map(({ QuestionId }) => QuestionId)).toEqual(['everywhere', 'here']);
  expect(asked[0]?.ValidResponseOptions).toEqual(options.slice(0, 3));
});
