import { batch, computed, type Signal, signal } from '@preact/signals';
import { getMessage } from '../../../core/app';
import { getMyContactId } from '../../../core/attendee';
import { CatchUp } from '../../../core/hub/CatchUp';
import { textOf } from '../../../core/outsideData';
import { getServerInstant } from '../../../core/time/TimeProvider';
import { tellFailure } from '../../../core/waiting/underMask';
import { processTrackingPoint } from '../../../data/collectors/TrackingPointsCollector';
import { checkIfRewardAvailable } from '../../rewards/GamificationHelper';
import type { LivePollQuestionItem } from './questions';
import { answerIdsOf } from './results';
import { type LivePollResponseEntity, type ResponseColumns, readResponses, writeResponse } from './tables';

/** One question of a poll with its responses. It outlasts the host's pushes, and so does what is being typed. */
export class PollQuestion {
  readonly item: Signal<LivePollQuestionItem>;
  readonly reader = new CatchUp(() => this.refreshResponses());
  /** Null until they have been read. */
  private readonly others = signal<LivePollResponseEntity[] | null>(null);
  private readonly stored = signal<LivePollResponseEntity>();
  /** The attendee's latest response, until the table has it. */
  private readonly unsent = signal<LivePollResponseEntity>();
  private writes = 0;
  private readonly typed = signal<string>();

  private readonly own = computed(() => this.unsent.value ?? this.stored.value);
  readonly selectedAnswerIds = computed(() => answerIdsOf(this.own.value));
  readonly responses = computed(() => this.others.value?.concat(this.own.value ?? []));

  constructor(item: LivePollQuestionItem) {
    this.item = signal(item);
  }

  get isSending() {
    return this.unsent.value !== undefined;
  }

  get storedWord() {
    return textOf(this.stored.value?.Answer);
  }

  /** What stands in the field. Once the question is over, that is what was counted. */
  get word() {
    return (this.item.value.live ? this.typed.value : undefined) ?? this.storedWord;
  }

  type(word: string) {
    this.typed.value = word;
  }

  /** A tick can be added only to a selection that is known. A single choice replaces whatever there was. */
  get takesChoices() {
    const { live, type } = this.item.value;
    return live && (type !== 'MultipleChoice' || this.others.value !== null);
  }

  async onAnswerTap(answerId: string) {
    if (!this.takesChoices) return;
    const before = this.selectedAnswerIds.value;
    const toggled = before.includes(answerId) ? before.filter((id) => id !== answerId) : [...before, answerId];
    await this.respond({ AnswerIds: JSON.stringify(this.item.value.type === 'MultipleChoice' ? toggled : [answerId]) });
  }

  async onTextAnswerSubmit() {
    if (this.item.value.live && this.word) await this.respond({ Answer: this.word });
  }

  private async respond(columns: ResponseColumns) {
    const { itemId, questionId } = this.item.value;
    const wasSending = this.isSending;
    const Timestamp = new Date(getServerInstant()).toISOString();
    this.unsent.value = { PartitionKey: questionId, RowKey: getMyContactId(), Timestamp, ...columns };
    processTrackingPoint('AnsweredLivePoll', itemId, questionId);
    checkIfRewardAvailable('LivePollParticipation', itemId);
    if (!wasSending) await this.sendUnsent();
  }

  /** One write at a time, so that the last tap is the one that stays. */
  private async sendUnsent() {
    try {
      for (let row = this.unsent.value; row && row !== this.stored.value; row = this.unsent.value) {
        await writeResponse(row);
        this.writes++;
        this.stored.value = row;
      }
      this.reader.run();
    } catch (error) {
      const text = getMessage('UnableToAnswerPoll', 'Your answer could not be sent. Please try again.');
      tellFailure({ what: 'Answering a poll', text }, error);
    }
    this.unsent.value = undefined;
  }

  private async refreshResponses() {
    const writesBefore = this.writes;
    const rows = await readResponses(this.item.value.questionId);
    const me = getMyContactId();
    batch(() => {
      this.others.value = rows.filter(({ RowKey }) => RowKey !== me);
      // A read that began before the attendee's last write may not know of it.
      if (this.writes === writesBefore) this.stored.value = rows.find(({ RowKey }) => RowKey === me);
    });
  }
}
