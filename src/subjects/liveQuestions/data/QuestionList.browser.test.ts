/*
 * Feeds a QuestionList from a fake table and from relays built by the real `questionRelays`, then
 * reads the row keys under each tab. The list is filled anew before each test, for an attendee
 * whose Id is "me", so keys that begin with "me_" are their own questions.
 */
import { afterEach, beforeEach, expect, it } from 'vitest';
import { setAppConfiguration } from '../../../core/app';
import type { MobileAppConfiguration } from '../../../core/records';
import { QuestionList } from './QuestionList';
import { toQuestion } from './questions';
import { questionRelays, toTyped } from './relays';

const row = (RowKey: string, more: object = {}) => ({ PartitionKey: 's_', RowKey, Question: RowKey, ...more });
const STORED = [
  row('a_old', { ThumbsUp: 5, ThumbsDown: 1, Date: '2031-05-17T09:00:00Z' }),
  row('me_new', { ThumbsUp: 1, Date: '2031-05-17T09:05:00Z' }),
  row('a_undated', { ThumbsUp: 4, Timestamp: '2031-05-17T09:03:00Z' }),
  row('a_answered', { Answered: true, Answer: 'Yes' }),
  row('a_ticked', { Answered: true }),
].map((stored) => toQuestion(stored, null));

let list: QuestionList;
let reading: Promise<unknown>;

beforeEach(async () => {
  setAppConfiguration({ UserDetails: { Id: 'me' } } as MobileAppConfiguration);
  reading = Promise.resolve();
  // `reading` is looked up at each read, so a test can put a pending promise there to hold the
  // next answer back.
  list = new QuestionList({ isReadable: true, read: () => reading.then(() => ({ questions: STORED })) });
  await list.refresh();
});
afterEach(() => {
  list.dispose();
  setAppConfiguration(null);
});

/**
 * Approvals and answers are given as plain JSON, the other events in the form that `toTyped`
 * makes. An event that yields no relay is dropped.
 */
function hear(event: keyof typeof questionRelays, entity: object, fields: object = {}) {
  const isPlain = event === 'relayApproveLiveQuestion' || event === 'relayAnswerLiveQuestion';
  const relay = questionRelays[event]({ Entity: isPlain ? JSON.stringify(entity) : toTyped(entity), ...fields });
  if (relay) list.hear(relay);
}

/**
 * Opening "Answered" here also marks its answers as seen, through the list's effect.
 */
function on(tab: string) {
  list.tab.value = tab;
  return list.groups.value.flatMap(({ items }) => items.map(({ RowKey }) => RowKey)).join(' ');
}

it('shows each question under its tabs, in their order', () => {
  hear('relayLiveQuestion', row('me_held', { Date: '2031-05-17T09:09:00Z' }), { Approved: false });
  // `a_old` has 5 - 1 = 4 votes, as many as `a_undated`, and the later of the two comes first.
  // `a_ticked` is marked as answered but has no answer text, and is under no tab. The unapproved
  // `me_held` shows only among the attendee's own.
  expect(['Top', 'Recent', 'MyQuestions', 'Answered'].map(on)).toEqual([
    'a_undated a_old me_new',
    'me_new a_undated a_old',
    'me_held me_new',
    'a_answered',
  ]);
});

it('keeps rows still under somebody who has scrolled, but takes away what the host took away', () => {
  list.isScrolled = true;
  hear('relayLiveQuestion', row('b_1'));
  hear('relayLiveQuestionRating', row('me_new', { ThumbsUp: 9 }));
  hear('relayApproveLiveQuestion', row('a_old', { Approved: false }));
  // Nine votes would have put `me_new` first, but it keeps its place and `b_1` is missing. Only
  // the withdrawn `a_old` has gone.
  expect([on('Top'), list.isBehind.value]).toEqual(['a_undated me_new', true]);
});

it('loses nothing that is relayed during a read, and adds nothing twice', async () => {
  // The read can't answer before `resolve`, so all three relays come first. They are applied again
  // to the stored rows, which still contain `a_old` and already contain `me_new`.
  const { promise, resolve } = Promise.withResolvers<void>();
  reading = promise;
  const refreshed = list.refresh();
  hear('relayLiveQuestion', row('me_new'));
  hear('relayApproveLiveQuestion', row('b_neverSeen', { Approved: true }));
  hear('relayDeleteLiveQuestion', row('a_old'));
  resolve();
  await refreshed;
  expect(on('Top')).toBe('a_undated me_new b_neverSeen');
});

it('counts the answers that the attendee has not looked at', () => {
  expect(list.newAnswers.value).toBe(1);
  on('Answered');
  // Leaves the tab again, as an answer that arrives while it is open counts as seen at once.
  on('Top');
  hear('relayAnswerLiveQuestion', row('a_old'), { Answered: true, Answer: 'No' });
  expect(list.newAnswers.value).toBe(1);
  hear('relayDeleteLiveQuestion', row('a_old'));
  expect(list.newAnswers.value).toBe(0);
});

it('makes sense of whatever another device wrote', () => {
  const Details = JSON.stringify({ FirstName: 'Eve', LastName: 7, PhotoUri: 'javascript:alert(1)' });
  const question = toQuestion({ Question: 'x'.repeat(1e6), ThumbsUp: 'many', ThumbsDown: -4, Date: 3, Details }, null);
  expect(question).toMatchObject({ ThumbsUp: 0, ThumbsDown: 0, Details: { LastName: '', PhotoUri: null } });
  expect(question.Question.length).toBeLessThan(5000);
  // Broken JSON, JSON without a row, and a key that isn't text.
  expect(['{', 'null', '{"RowKey":{"_":5}}'].map((Entity) => questionRelays.relayLiveQuestion({ Entity }))).toEqual([
    null,
    null,
    null,
  ]);
});
