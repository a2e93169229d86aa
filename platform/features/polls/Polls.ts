/*
 * Keeps the polls of each session in three tables and works out their results. Questions and
 * answers are partitioned by session and responses by poll, so one poll's votes are read from one
 * partition. Row ids are made from the session and the wording of the question, which lets
 * prepared polls be recognised in the table and added only where they are missing. Starting,
 * closing and publishing change columns of the question row, after which the session's listeners
 * are told to refresh.
 */
import { randomInt, randomUUID } from 'node:crypto';
import { textOf } from '../../../src/core/outsideData';
import { where } from '../../../src/data/cloud/values';
import { countChoices, countWords } from '../../../src/subjects/polls/data/results';
import { idOf } from '../../event/ids';
import type { RunningEvent } from '../../RunningEvent';
import type { TableRow } from '../../storage/EventStorage';
import { AUDIENCE_WORDS, type PollText, PREPARED_POLLS } from './preparedPolls';

export const TABLES = { questions: 'pollquestions', answers: 'pollanswers', responses: 'pollresponses' };

/**
 * The columns that each step writes. Live and Publish are separate, so closing a poll leaves its
 * results as visible or hidden as they were.
 */
const STEPS: Record<string, object> = {
  start: { Status: 'started', Live: true },
  close: { Status: 'ended', Live: false },
  publish: { Publish: true },
  unpublish: { Publish: false },
};

const AUDIENCE = 25;

export type Poll = Awaited<ReturnType<Polls['of']>>[number];

/** What the host of a session does with its polls. */
export class Polls {
  constructor(private readonly event: RunningEvent) {}

  /** With their results. The prepared ones are put into the table when the host first looks. */
  async of(sessionId: string) {
    const stored = await this.partition(TABLES.questions, sessionId);
    // Compared by id, hence by wording: a prepared question that is reworded counts as missing and
    // is added beside the old one.
    const missing = PREPARED_POLLS.filter((poll) => !stored.some(({ RowKey }) => RowKey === pollIdOf(sessionId, poll)));
    for (const poll of missing) await this.add(sessionId, poll);
    const questions = missing.length ? await this.partition(TABLES.questions, sessionId) : stored;
    // Prepared polls have Order 0, 1 and 2. One that a host writes has -1 and so comes before
    // them.
    questions.sort((a, b) => Number(a.Order) - Number(b.Order));
    return Promise.all(questions.map(async (row) => ({ row, ...(await this.resultsOf(row)) })));
  }

  /** Attendees don't see it until it is started. Answers its id. */
  async add(sessionId: string, poll: PollText) {
    for (const row of rowsOf(sessionId, poll)) await this.event.storage.putRow(row);
    return pollIdOf(sessionId, poll);
  }

  async step(sessionId: string, pollId: string, step: string) {
    // Just the keys and the flags go into the merge; the question's wording and type are not sent
    // again.
    const row = { PartitionKey: sessionId, RowKey: pollId, ...STEPS[step] };
    await this.event.storage.mergeRow({ prefix: TABLES.questions, row });
    this.event.hub.send(sessionId, 'refreshLivePollQuestions');
  }

  /** Simulated people answer. */
  async askAudience(sessionId: string, pollId: string) {
    const answerIds = (await this.answersOf(sessionId, pollId)).map(({ RowKey }) => RowKey);
    // The lower of two draws favours the front of the list. With four answers the chances are 7,
    // 5, 3 and 1 in 16.
    const pick = (among: string[]) => among[Math.min(randomInt(among.length), randomInt(among.length))];
    for (let person = 0; person < AUDIENCE; person++) {
      // A poll without answer rows is a word cloud here. Otherwise each person picks exactly one
      // answer, even where several are allowed.
      const response = answerIds.length
        ? { AnswerIds: JSON.stringify([pick(answerIds)]) }
        : { Answer: pick(AUDIENCE_WORDS) };
      const row = { PartitionKey: pollId, RowKey: randomUUID(), ...response };
      await this.event.storage.putRow({ prefix: TABLES.responses, row });
    }
  }

  private async resultsOf({ PartitionKey, RowKey, Type }: TableRow['row']) {
    const rows = await this.partition(TABLES.responses, RowKey);
    const responses = rows.map(({ Answer, AnswerIds, Timestamp }) => ({
      Answer,
      AnswerIds,
      Timestamp: textOf(Timestamp),
    }));
    if (Type === 'WordCloud') {
      return {
        votes: rows.length,
        lines: countWords(responses).map(({ category, value }) => [category, `${value} ×`]),
      };
    }
    const answers = await this.answersOf(PartitionKey, RowKey);
    const ids = answers.map((answer) => answer.RowKey);
    // The percentages come back in the order of the ids, which is why the answers are matched to
    // them by index below.
    const { percentages, voteCount } = countChoices(ids, Type === 'MultipleChoice', responses);
    return { votes: voteCount, lines: answers.map(({ Answer }, index) => [textOf(Answer), `${percentages[index]}%`]) };
  }

  private async answersOf(sessionId: string, pollId: string) {
    const rows = await this.partition(TABLES.answers, sessionId);
    // The partition holds the answers to all polls of the session, so those of the others are
    // sifted out.
    return rows.filter(({ QuestionId }) => QuestionId === pollId).sort((a, b) => Number(a.Order) - Number(b.Order));
  }

  private partition(prefix: string, key: string) {
    return this.event.storage.rows(prefix, where`PartitionKey eq ${key}`);
  }
}

const pollIdOf = (sessionId: string, { question }: PollText) => idOf(`poll ${sessionId} ${question}`);

/** The question last: whoever finds it finds its answers. */
export function rowsOf(sessionId: string, poll: PollText, { isRunning = false } = {}): TableRow[] {
  const QuestionId = pollIdOf(sessionId, poll);
  // The position is part of the row's id, so two answers with the same text still get rows of
  // their own.
  const answers = (poll.type === 'WordCloud' ? [] : poll.answers).map((Answer, Order) => ({
    prefix: TABLES.answers,
    row: { PartitionKey: sessionId, RowKey: idOf(`${QuestionId} ${Order}`), QuestionId, Answer, Order },
  }));
  // Order is looked up by object identity, so a poll that is not one of the prepared objects gets
  // -1, whatever its wording.
  const question = {
    PartitionKey: sessionId,
    RowKey: QuestionId,
    Question: poll.question,
    Type: poll.type,
    Order: PREPARED_POLLS.indexOf(poll),
    ...(isRunning ? { ...STEPS.start, Publish: true } : { Status: '', Live: false, Publish: false }),
  };
  return [...answers, { prefix: TABLES.questions, row: question }];
}
