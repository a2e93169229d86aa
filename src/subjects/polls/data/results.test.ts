/*
 * Checks how table rows become what a poll panel shows: which questions appear and in what order,
 * the shares of the choices and the counts of the words. The functions get plain objects with just
 * the columns that a case needs, so nothing is mocked.
 */
import { expect, it } from 'vitest';
import { shownQuestions } from './questions';
import { countChoices, countWords } from './results';

it('shows the questions that run first, then the newest, and hides what the host keeps back', () => {
  const row = (RowKey: string, minute: number, columns: object) => ({
    PartitionKey: 's',
    RowKey,
    Timestamp: `2031-05-17T09:0${minute}:00Z`,
    ...columns,
  });
  // Orders 9 and 10 tell sorting by number from sorting as text, which would put 10 first. The
  // empty answer is dropped although its order is the lowest.
  const answers = [
    row('second', 0, { QuestionId: 'live', Answer: 'B', Order: 10 }),
    row('empty', 0, { QuestionId: 'live', Answer: '', Order: 1 }),
    row('first', 0, { QuestionId: 'live', Answer: 'A', Order: 9 }),
  ];
  // "ended" is the newest, yet comes last, because the two started ones rank before it; of these,
  // minute 2 precedes minute 1. "live" is shown despite Publish: false because it runs, and
  // "paused" because a missing Publish hides nothing.
  const questions = [
    row('ended', 9, { Status: 'ended', Publish: true, Type: 'WordCloud' }),
    row('keptBack', 8, { Status: 'ended', Publish: false }),
    row('noStatus', 7, { Status: '', Live: true }),
    row('paused', 1, { Status: 'started', Live: false }),
    row('live', 2, { Status: 'started', Live: true, Publish: false, AllowMultipleAnswers: true }),
  ];
  expect(shownQuestions(questions, answers)).toMatchObject([
    { questionId: 'live', type: 'MultipleChoice', answers: [{ answer: 'A' }, { answer: 'B' }] },
    { questionId: 'paused', type: 'SingleChoice', publish: false },
    { questionId: 'ended', type: 'WordCloud' },
  ]);
});

// In the third case "gone" is not on offer but still counts in the base: one of two is 50 %, with
// one vote. In the fourth, three ticks are the base, so "a" has 2 of 3, which is 67 %.
it.each<[isMultiple: boolean, responses: unknown[], percentages: number[], voteCount: number]>([
  [false, ['["a"]', '["a"]', '["b"]'], [67, 33, 0], 3],
  [false, ['["a"]', '["b"]', '["c"]'], [33, 33, 33], 3],
  [false, ['["a"]', '["gone"]'], [50, 0, 0], 1],
  [true, ['["a","b"]', '["a"]', '[]'], [67, 33, 0], 3],
  [true, ['["a","a","a"]', '["b"]'], [50, 50, 0], 2],
  [true, ['{', '"a"', 7, undefined, '[1]'], [0, 0, 0], 0],
])('counts choices (multiple: %s) %j', (isMultiple, lists, percentages, voteCount) => {
  const responses = lists.map((AnswerIds) => ({ AnswerIds }));
  expect(countChoices(['a', 'b', 'c'], isMultiple, responses)).toEqual({ percentages, voteCount });
});

it('takes the spellings of a word for one, written as the oldest, and shows the thirty most frequent', () => {
  const said = (Answer: unknown, second = 9) => ({ Answer, Timestamp: `2031-05-17T09:00:0${second}Z` });
  // These 29 words count 2 each and fill the thirty places together with "Yes", so "rare" with its
  // single response drops out.
  const others = Array.from({ length: 29 }, (_, index) => [said(`w${index}`), said(`W${index}`)]).flat();
  const words = countWords([said('rare', 0), said('YES'), said('Yes', 1), said('yes '), said(''), said(5), ...others]);
  expect(words).toHaveLength(30);
  expect([words[0], words[29]]).toEqual([
    { category: 'Yes', value: 3 },
    { category: 'w28', value: 2 },
  ]);
});
