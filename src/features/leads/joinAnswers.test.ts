/*
 * Runs joinAnswers on a single question per case: what the form held at first, what the attendee
 * made of it, what the platform lists now, and what must be sent.
 */
import { expect, it, vi } from 'vitest';
import { type Answers, joinAnswers } from './joinAnswers';

// Vitest lifts this above the imports, so whatever joinAnswers pulls in gets an empty shell.
vi.mock('../../shell/shell', () => ({ shell: {} }));

const ONE = 6;
const LINES = 15;
const SEVERAL = 16;
const DATE = 18;

// For several choices, additions and removals both count: from 'a', one side adds 'c' and the
// other 'b', and all three are sent. From 'a' and 'b', each drops a different one, and null is
// left.
it.each<[case_: string, type: number, before: Answers, own: Answers, now: string[], sent: Answers]>([
  ['an untouched answer is as a colleague has it', ONE, { q: 'a' }, { q: 'a' }, ['b'], { q: 'b' }],
  ['a changed one goes before theirs', ONE, { q: 'a' }, { q: 'c' }, ['b'], { q: 'c' }],
  ['one can be taken back', ONE, { q: 'a' }, { q: null }, ['a'], { q: null }],
  ['one that is no longer offered stays', ONE, { q: null }, { q: null }, ['gone'], { q: 'gone' }],
  ['both have chosen something', SEVERAL, { q: 'a' }, { q: ['a', 'c'] }, ['a', 'b'], { q: ['a', 'b', 'c'] }],
  ['each has taken one back', SEVERAL, { q: ['a', 'b'] }, { q: 'a' }, ['b'], { q: null }],
  ['both have written', LINES, { q: 'Oak' }, { q: 'Oak\nAsh' }, ['Oak\nElm'], { q: 'Oak\nAsh\n\nElm' }],
  ['a date was left at today', DATE, { q: null }, { q: '2031-05-17' }, [], { q: '2031-05-17' }],
  ['a remark is empty, as it isn’t listed', ONE, { q: 'a', af_q: '' }, { q: 'a', af_q: '' }, ['a'], { q: 'a' }],
  ['a remark is new', ONE, { q: 'a', af_q: '' }, { q: 'a', af_q: 'Hi' }, ['a'], { q: 'a', af_q: 'Hi' }],
  ['a remark is known here', ONE, { q: 'a', af_q: 'Hi' }, { q: 'a', af_q: 'Hi' }, ['a'], { q: 'a', af_q: 'Hi' }],
  ['a remark was taken back', ONE, { q: 'a', af_q: 'Hi' }, { q: 'a', af_q: '' }, ['a'], { q: 'a', af_q: '' }],
])('%s', (_, QuestionType, before, own, ValidResponses, sent) => {
  // 'gone' is missing here on purpose: it stands for an answer that is no longer offered.
  const ValidResponseOptions = ['a', 'b', 'c'].map((Item1) => ({ Item1, Item2: Item1 }));
  const question = { QuestionId: 'q', QuestionType, ValidResponseOptions, ValidResponses };
  expect(joinAnswers(own, before, [question])).toEqual(sent);
});
