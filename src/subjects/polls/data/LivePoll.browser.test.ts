/*
 * Runs a session's poll against mocked tables and a fake clock, to check when it reads responses,
 * how it stores taps and what it does when storing fails. Each test starts with one watcher on
 * session "s", whose only question is live. Time moves only through `pass`, so the counts of reads
 * and writes are exact.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../../../core/app';
import { follow } from '../../../core/hub/VirtualAttendeeConnectionHelper';
import type { MobileAppConfiguration } from '../../../core/records';
import { tellFailure } from '../../../core/waiting/underMask';
import { activateLivePoll } from '../LivePollHelper';
import * as tables from './tables';

// Vitest lifts these mocks above the imports, so the poll gets them too. The plain functions among
// them keep their answers when the mocks are reset.
vi.mock('./tables', () => ({
  hasPolls: () => true,
  readQuestions: vi.fn(),
  readAnswers: async () => [],
  readResponses: vi.fn(),
  writeResponse: vi.fn(),
}));
vi.mock('../../../core/hub/VirtualAttendeeConnectionHelper', () => ({ follow: vi.fn() }));
vi.mock('../../../core/waiting/underMask', () => ({ tellFailure: vi.fn() }));
vi.mock('../../../data/collectors/TrackingPointsCollector', () => ({ processTrackingPoint() {} }));
vi.mock('../../rewards/GamificationHelper', () => ({ checkIfRewardAvailable() {} }));

const { readQuestions, readResponses, writeResponse } = vi.mocked(tables);
const leaveGroup = vi.fn();
/**
 * The async variant also lets promises settle between timers; even 0 ms is enough for reads that
 * answer at once.
 */
const pass = (ms = 0) => vi.advanceTimersByTimeAsync(ms);
let watcher: ReturnType<typeof activateLivePoll>;

beforeEach(() => {
  vi.useFakeTimers();
  // Has to come before the return values below, which it would wipe out.
  vi.resetAllMocks();
  setAppConfiguration({ UserDetails: { Id: 'me' } } as MobileAppConfiguration);
  vi.mocked(follow).mockReturnValue(leaveGroup);
  readQuestions.mockResolvedValue([
    { PartitionKey: 's', RowKey: 'q', Status: 'started', Live: true, Type: 'MultipleChoice' },
  ]);
  readResponses.mockResolvedValue([]);
  watcher = activateLivePoll('s');
});
afterEach(() => {
  // A test may have done this already; a watcher that has left is no longer in the set, so the
  // second call does nothing.
  watcher.deactivateLivePoll();
  vi.useRealTimers();
});

async function shownQuestion() {
  watcher.poll.showResults();
  await pass();
  const [question] = watcher.poll.questions.value;
  if (!question) throw new Error('No question');
  return question;
}

it('reads responses only while a panel shows them, never twice at once, and leaves with its last watcher', async () => {
  await pass(10_000);
  expect([watcher.poll.isLive.value, readQuestions.mock.calls.length]).toEqual([true, 1]);
  expect(readResponses).not.toHaveBeenCalled();

  const panel = activateLivePoll('s');
  const hide = panel.poll.showResults();
  await pass(6000);
  expect(readResponses).toHaveBeenCalledTimes(3);
  // The fourth read takes ten seconds. No fifth has begun when fourteen have passed, so a slow
  // read holds up the next.
  readResponses.mockImplementationOnce(() => new Promise((resolve) => setTimeout(resolve, 10_000, [])));
  await pass(14_000);
  expect(readResponses).toHaveBeenCalledTimes(4);

  hide();
  panel.deactivateLivePoll();
  // Without a panel no timer is left, but the first watcher still keeps the poll in its group.
  expect([vi.getTimerCount(), leaveGroup.mock.calls.length]).toEqual([0, 0]);
  watcher.deactivateLivePoll();
  expect(leaveGroup).toHaveBeenCalledOnce();
});

it('stores the last of quick taps, whatever an older read says', async () => {
  const question = await shownQuestion();
  // Reads take longer than writes and know of no answer, so one that began before the taps can end
  // after them.
  readResponses.mockImplementation(() => new Promise((resolve) => setTimeout(resolve, 1000, [])));
  writeResponse.mockImplementation(() => new Promise((resolve) => setTimeout(resolve, 100)));
  await pass(3000);
  // The first tap is written at once. The others come during that write and are stored together: b
  // and c are added, the second "a" takes a away, which leaves ["b","c"].
  for (const id of ['a', 'b', 'c', 'a']) question.onAnswerTap(id);
  await pass(1500);
  expect(writeResponse.mock.calls.map(([{ AnswerIds }]) => AnswerIds)).toEqual(['["a"]', '["b","c"]']);
  expect(question.selectedAnswerIds.value).toEqual(['b', 'c']);
});

it('takes back an answer that could not be stored, and says so', async () => {
  // RowKey is the signed-in attendee's Id, so "a" is their stored answer, and the one to return to
  // when "b" fails.
  readResponses.mockResolvedValue([{ PartitionKey: 'q', RowKey: 'me', AnswerIds: '["a"]' }]);
  writeResponse.mockRejectedValue(new Error('No connection'));
  const question = await shownQuestion();
  await question.onAnswerTap('b');
  expect(question.selectedAnswerIds.value).toEqual(['a']);
  expect(tellFailure).toHaveBeenCalledOnce();
});
