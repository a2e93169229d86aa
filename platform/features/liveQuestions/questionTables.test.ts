/*
 * Runs the app's `QuestionTables` against a started platform, so that votes, copies and approvals
 * pass through its storage over real requests. The setup logs in the first account and makes it
 * the app's user; the tests then share that platform and that user, and keep apart by using a
 * question list with its own id. Where the host takes part, the test calls the feature's
 * `QuestionDesk` directly. Results are read back through the app's own `read`.
 */
import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest';
import { setAppConfiguration } from '../../../src/core/app';
import type { UserDetails } from '../../../src/core/records';
import { CloudTable } from '../../../src/data/cloud/CloudTable';
import { eventTable } from '../../../src/data/cloud/eventTable';
import { anonymousKey } from '../../../src/subjects/liveQuestions/data/anonymousKey';
import { keysFor } from '../../../src/subjects/liveQuestions/data/ownKeys';
import { QuestionTables } from '../../../src/subjects/liveQuestions/data/QuestionTables';
import type { Vote } from '../../../src/subjects/liveQuestions/data/questions';
import { type Platform, startPlatform } from '../../startPlatform';
import { liveQuestionsFeature } from './liveQuestionsFeature';

vi.mock('../../../src/shell/shell', () => ({ shell: { isOnline: () => true } }));

/** The app's own reading and writing of questions, against the real storage. */

let platform: Platform;
/**
 * Filled by the login in `beforeAll`, so it can be used inside tests and helpers but not while the
 * file is loading.
 */
let details: UserDetails;

beforeAll(async () => {
  platform = await startPlatform();
  const { eventSlug, slug, accounts, configuration } = platform.event;
  const query = new URLSearchParams({ eventSlug, slug, attendeeAppToken: accounts[0]?.token ?? '' });
  details = (await (await fetch(`${platform.origin}/api/Login/TokenLogin?${query}`)).json()).data.UserDetails;
  // Has to come before any `QuestionTables` is used, because the app takes its user and tokens
  // from this configuration.
  setAppConfiguration({ ...configuration, UserDetails: details });
  await platform.storage.start();
}, 60_000);
afterAll(() => platform.close());
// Undoes the spy on `CloudTable`, which would otherwise reach into later tests.
afterEach(() => vi.restoreAllMocks());

const WORDING = { Question: 'Why?', Details: null, Approved: true };

/**
 * Adds one question by the logged-in attendee to a list of its own. The PIN contains quotes and a
 * piece of a condition, so a filter that failed to escape it would break or match too much.
 */
async function asked(id: string, isPresentation = false) {
  const tables = new QuestionTables({ id, pin: "4' or 'a' eq 'a", isPresentation });
  // Adding a question also casts the asker's own vote for it, which is why later counts start at 1
  // up.
  const row = await tables.add(`${details.Id}_1`, WORDING);
  return { tables, row, shown: async () => (await tables.read()).questions };
}

// The totals are absolute. With a single voter they stay at 0 or 1, and a change from up to down
// must lower one count as it raises the other.
test.each([false, true])('counts every change of mind once (presentation: %s)', async (isPresentation) => {
  const { tables, row, shown } = await asked(`mind-${isPresentation}`, isPresentation);
  const steps: [Vote, up: number, down: number][] = [
    ['up', 1, 0], // as from a device that doesn't know of the asker's own vote
    ['down', 0, 1],
    [null, 0, 0],
    ['down', 0, 1],
    ['up', 1, 0],
  ];
  for (const [vote, ThumbsUp, ThumbsDown] of steps) {
    await tables.vote(row, vote);
    expect(await shown()).toMatchObject([{ ThumbsUp, ThumbsDown, MyThumbsUp: vote === 'up' }]);
  }
});

test('stores a question once however often it is tried, and as it was last worded', async () => {
  const { tables, row, shown } = await asked('again');
  // The same row key again: the wording is replaced, but the asker's vote must not be added a
  // second time.
  await tables.add(row.RowKey, { ...WORDING, Question: 'Why not?' });
  expect(await shown()).toMatchObject([{ Question: 'Why not?', ThumbsUp: 1, MyThumbsUp: true }]);
});

test('keeps votes and answer of a question that loses its name, also when that is tried again', async () => {
  const { tables, row, shown } = await asked('renamed');
  await tables.vote(row, 'down');
  const { PartitionKey } = row;
  await platform.stateOf(liveQuestionsFeature).answer({ PartitionKey, RowKey: row.RowKey }, 'Because.');
  const nobodys = await anonymousKey('1', details.ContactToken ?? '');
  // Copies the named question to a key that doesn't show who asked.
  const copy = () => tables.copy(row, nobodys, { ...WORDING, Question: 'Why not?' });
  await copy();
  await copy();
  await tables.remove(row);
  // By now the original is gone, as when a retry starts after the removal had already succeeded.
  // The copy must keep the votes and the answer it took over earlier.
  await copy();
  expect(await shown()).toMatchObject([
    { RowKey: nobodys, Question: 'Why not?', Answer: 'Because.', ThumbsUp: 0, ThumbsDown: 1, MyThumbsDown: true },
  ]);
});

test('reads the attendee’s own questions while they wait for the host, and nobody else’s', async () => {
  const tables = new QuestionTables({ id: 'waiting' });
  const [anonymous] = await keysFor('2', true);
  const waiting = { ...WORDING, Approved: false };
  // One question under the attendee's name, one under an anonymous key of theirs, and one that is
  // removed again below.
  const keys = [`${details.Id}_1`, anonymous, `${details.Id}_4`];
  for (const key of keys) await tables.add(key, waiting);
  // Written straight to the storage as somebody else's question. The attendee votes for it, to
  // show that a vote alone doesn't make it one of their own.
  const others = { PartitionKey: tables.partitionKey, RowKey: 'other_3' };
  await platform.storage.putRow({ prefix: 'lq', row: { ...others, ...waiting } });
  await tables.vote(others, 'up');
  await tables.remove({ PartitionKey: tables.partitionKey, RowKey: `${details.Id}_4` });
  const { questions, failure } = await tables.read();
  expect(failure).toBeUndefined();
  // The first two keys are left; both sides are sorted because the order of reading doesn't matter
  // here.
  expect(questions.map(({ RowKey }) => RowKey).sort()).toEqual(keys.slice(0, 2).sort());
  expect(questions).toMatchObject(Array(2).fill({ Approved: false, MyThumbsUp: true }));
});

test('takes a vote back that could not be counted', async () => {
  const { tables, row, shown } = await asked('refused');
  // Taken before the spy is set, so that it is the real method.
  const { change } = CloudTable.prototype;
  // The first change goes through and the second is refused, which leaves the vote half done and
  // forces the app to take it back.
  vi.spyOn(CloudTable.prototype, 'change').mockImplementationOnce(change).mockRejectedValueOnce(new Error('Refused'));
  await expect(tables.vote(row, 'down')).rejects.toThrow('Refused');
  // The asker's own vote is there again, as it was before the failed attempt.
  expect(await shown()).toMatchObject([{ ThumbsUp: 1, MyThumbsUp: true, MyThumbsDown: false }]);
});

test('loses neither a vote nor the host’s answer when thirty vote at the same moment', async () => {
  const { row, shown } = await asked('crowd');
  const table = eventTable<{ ThumbsUp: number }>('lq', details.LiveQuestionSasToken);
  // Each call raises the count it has just read, so two that read the same value would lose a vote
  // unless the loser tries again.
  const votes = Array.from({ length: 30 }, () => table.change(row, ({ ThumbsUp = 0 }) => ({ ThumbsUp: ThumbsUp + 1 })));
  const { PartitionKey, RowKey } = row;
  await Promise.all([...votes, platform.stateOf(liveQuestionsFeature).answer({ PartitionKey, RowKey }, 'Because.')]);
  // The asker's own vote and the thirty others make 31. The answer is written in the midst of them
  // and must survive as well.
  expect(await shown()).toMatchObject([{ ThumbsUp: 31, Answer: 'Because.' }]);
}, 60_000);
