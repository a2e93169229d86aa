import { getMyContactId, getUserDetails } from '../../../core/attendee';
import { logFailure } from '../../../core/log';
import { getServerInstant } from '../../../core/time/TimeProvider';
import { delay } from '../../../core/waiting/delay';
import type { Keys } from '../../../data/cloud/CloudTable';
import { eventTable } from '../../../data/cloud/eventTable';
import { insertOrFind, mergeOrFind } from '../../../data/cloud/insertOrFind';
import { where } from '../../../data/cloud/values';
import type { LiveQuestionVote } from '../../../data/records/live';
import { ownAmong } from './ownKeys';
import { recounted, toQuestion, type Vote, voteOf } from './questions';

declare module '../../../core/records' {
  interface UserDetails {
    LiveQuestionSasToken?: string;
    LiveQuestionRatingSasToken?: string;
    ExhibitionTableStorageConfiguration?: ExhibitionTableStorageConfiguration | null;
  }
  interface ExhibitionTableStorageConfiguration {
    ExhibitionPresentationQuestionSasToken?: string;
    ExhibitionPresentationQuestionWriteSasToken?: string;
  }
}

/** What the questions are about: a session, or an exhibitor's live presentation. */
export interface Topic {
  id: string;
  pin?: string | null;
  isPresentation?: boolean;
}

/** What the asker decides about a question. */
export interface Wording {
  Question: string;
  /** Who asks, as JSON text; null for nobody. */
  Details: string | null;
  Approved: boolean;
}

interface LiveQuestionEntity extends Wording {
  ThumbsUp: number;
  ThumbsDown: number;
  Answered: boolean;
  Date: string;
}

interface LiveQuestionVoteEntity {
  ThumbsUp: boolean;
  ThumbsDown: boolean;
}

/** The storage's clock dates all questions alike, but isn't worth a long wait. */
const CLOCK_PATIENCE_MS = 2000;

/** The rows of one topic's questions, and of the attendee's votes. */
export class QuestionTables {
  readonly partitionKey: string;

  constructor(private readonly topic: Topic) {
    this.partitionKey = topic.isPresentation ? topic.id : `${topic.id}_${topic.pin ?? ''}`;
  }

  get isReadable() {
    return Boolean(this.token('read'));
  }

  /** The approved questions, and the attendee's own that aren't. After a failure: as far as they came. */
  async read(): Promise<{ questions: LiveQuestionVote[]; failure?: unknown }> {
    const rows: Keys[] = [];
    const votes = new Map<string, Vote>();
    const outcomes = await Promise.allSettled([this.readQuestions(rows), this.readVotes(votes)]);
    outcomes.push(...(await Promise.allSettled([this.readWaiting(rows, votes)])));
    return {
      questions: rows.map((row) => toQuestion({ ...row }, votes.get(voteKeys(row).RowKey) ?? null)),
      failure: outcomes.find((outcome) => outcome.status === 'rejected')?.reason,
    };
  }

  /** With the key of a try that failed, it finishes that one: a question is never stored twice. */
  async add(RowKey: string, wording: Wording, kept: Partial<LiveQuestionEntity> = {}) {
    const keys = { PartitionKey: this.partitionKey, RowKey };
    const asNew = { ThumbsUp: 1, ThumbsDown: 0, Answered: false, Date: await this.getTimeStamp() };
    const row = { ...asNew, ...kept, ...wording, ...keys };
    const isNew = await insertOrFind(this.questions('write'), row);
    await insertOrFind(this.votes, { ...voteKeys(keys), ...voteColumns('up') });
    if (isNew) return row;
    return this.questions('write').change(keys, ({ Question, Details }) =>
      Question === wording.Question && (Details || null) === wording.Details ? {} : asMerged(wording),
    );
  }

  async reword({ PartitionKey, RowKey }: Keys, wording: Wording) {
    await mergeOrFind(this.questions('write'), { PartitionKey, RowKey, ...asMerged(wording) });
    return { PartitionKey, RowKey, ...wording };
  }

  /** Stores it under another key as well, with its votes and its answer. */
  async copy(question: Keys, RowKey: string, wording: Wording) {
    const [stored, vote] = await Promise.all([
      this.questions('write').get(question),
      this.votes.get(voteKeys(question)),
    ]);
    // An earlier try may have come as far as to remove it.
    if (!stored) return this.questions('write').change({ ...question, RowKey }, () => asMerged(wording));
    const { Timestamp, ...kept } = stored;
    const own = voteColumns(voteOf(vote?.ThumbsUp, vote?.ThumbsDown));
    await this.votes.insert({ ...voteKeys({ ...question, RowKey }), ...own });
    return this.add(RowKey, wording, kept);
  }

  /** Answers whether it was there. */
  async remove(keys: Keys) {
    const questions = this.questions('write');
    if (!(await questions.get(keys))) return false;
    await questions.delete(keys);
    return true;
  }

  /** Counts from the stored vote, which another of the attendee's devices may have changed. */
  async vote(keys: Keys, vote: Vote) {
    const before = await this.storeVote(keys, vote);
    try {
      return await this.questions('write').change(keys, (row) => recounted(row, before, vote));
    } catch (failure) {
      await this.storeVote(keys, before).catch((error) => logFailure('Taking a vote back', error));
      throw failure;
    }
  }

  /** Answers the vote that it replaced. */
  private async storeVote(question: Keys, vote: Vote) {
    const keys = voteKeys(question);
    let before: Vote = null;
    if (!(await this.votes.get(keys)) && (await this.votes.insert({ ...keys, ...voteColumns(vote) }))) return before;
    await this.votes.change(keys, ({ ThumbsUp, ThumbsDown }) => {
      before = voteOf(ThumbsUp, ThumbsDown);
      return voteColumns(vote);
    });
    return before;
  }

  private async readQuestions(into: Keys[]) {
    const condition = where`PartitionKey eq ${this.partitionKey} and Approved eq true`;
    for await (const rows of this.questions('read').pages({ condition })) into.push(...rows);
  }

  /** Who asks has voted for it: the votes lead to the attendee's questions that the host hasn't approved yet. */
  private async readWaiting(into: Keys[], votes: ReadonlyMap<string, Vote>) {
    const approved = new Set(into.map((row) => voteKeys(row).RowKey));
    const others = [...votes.keys()].filter((key) => !approved.has(key));
    const own = await ownAmong(others.map((key) => key.slice(`${this.partitionKey}_`.length)));
    const read = (key: string) =>
      this.questions('read').all({ condition: where`PartitionKey eq ${this.partitionKey} and RowKey eq ${key}` });
    into.push(...(await Promise.all(own.map(read))).flat());
  }

  private async readVotes(into: Map<string, Vote>) {
    // "`" is the character after "_": the votes on this topic lie between the two.
    const [from, to] = [`${this.partitionKey}_`, `${this.partitionKey}\``];
    const condition = where`PartitionKey eq ${getMyContactId()} and RowKey gt ${from} and RowKey lt ${to}`;
    for (const row of await this.votes.all({ condition })) into.set(row.RowKey, voteOf(row.ThumbsUp, row.ThumbsDown));
  }

  private async getTimeStamp() {
    const told = this.questions('read')
      .getTime()
      .catch((error) => logFailure('Asking for the time', error));
    const time = await Promise.race([told, delay(CLOCK_PATIENCE_MS)]);
    return (time ?? new Date(getServerInstant())).toISOString();
  }

  private questions(access: 'read' | 'write') {
    return eventTable<LiveQuestionEntity>(this.topic.isPresentation ? 'lepq' : 'lq', this.token(access));
  }

  private get votes() {
    return eventTable<LiveQuestionVoteEntity>('lqv', getUserDetails()?.LiveQuestionRatingSasToken);
  }

  private token(access: 'read' | 'write') {
    const { LiveQuestionSasToken, ExhibitionTableStorageConfiguration: exhibition } = getUserDetails() ?? {};
    if (!this.topic.isPresentation) return LiveQuestionSasToken;
    if (access === 'read') return exhibition?.ExhibitionPresentationQuestionSasToken;
    return exhibition?.ExhibitionPresentationQuestionWriteSasToken;
  }
}

const voteKeys = ({ PartitionKey, RowKey }: Keys) => ({
  PartitionKey: getMyContactId(),
  RowKey: `${PartitionKey}_${RowKey}`,
});

const voteColumns = (vote: Vote) => ({ ThumbsUp: vote === 'up', ThumbsDown: vote === 'down' });

/** A merge passes over null, and would leave the name on a question that is to be anonymous. */
const asMerged = (wording: Wording) => ({ ...wording, Details: wording.Details ?? '' });
