/*
 * Drives a screen of questions: taps and typed text become writes to the tables, and a successful
 * write is followed by a message to the hub. What the hub relays goes into the list, and each new
 * list is searched for a question whose earlier sending seemed to fail. The editor holds the draft
 * and the `isSending` flag that keeps a second tap from submitting again. Work that others have to
 * hear of is chained in `underWay`, and `dispose` waits for that chain before it closes the hub.
 */
import { effect, signal, untracked } from '@preact/signals';
import { getMessage } from '../../../core/app';
import { logFailure } from '../../../core/log';
import * as MessageBox from '../../../core/MessageBox';
import { isOnline } from '../../../core/offline/connection';
import { tellFailure, underBriefMask } from '../../../core/waiting/underMask';
import type { Keys } from '../../../data/cloud/CloudTable';
import { processTrackingPoint } from '../../../data/collectors/TrackingPointsCollector';
import type { LiveQuestionVote } from '../../../data/records/live';
import { chooseAction } from '../../../ui/layers/ActionSheet';
import { checkIfRewardAvailable } from '../../rewards/GamificationHelper';
import { getContactDetails } from '../contactDetails';
import { keysFor, questionIdIn } from '../data/ownKeys';
import { QuestionHub } from '../data/QuestionHub';
import { QuestionList } from '../data/QuestionList';
import { QuestionTables, type Topic, type Wording } from '../data/QuestionTables';
import { countsOf, LONGEST_QUESTION, ownVote, type Vote, voteOf } from '../data/questions';
import { Editor } from './Editor';

/** One open screen of questions. Each action writes the table first, and then tells the hub. */
export class LiveQuestionModel {
  readonly list: QuestionList;
  readonly editor: Editor;
  /** The votes on their way, by question: they show at once. */
  readonly voting = signal<ReadonlyMap<string, Vote>>(new Map());
  private readonly tables: QuestionTables;
  private readonly hub: QuestionHub;
  /** Ends when all that the attendee has done so far has been told to the hub. */
  private underWay: Promise<unknown> = Promise.resolve();
  /**
   * False from `dispose` on, so that a connection that fails after the screen was left raises no
   * alert.
   */
  private isOpen = true;
  private readonly stopFinishing: () => void;

  constructor(private readonly topic: Topic) {
    this.tables = new QuestionTables(topic);
    this.list = new QuestionList(this.tables);
    this.editor = new Editor(topic.id);
    // Both callbacks use the list, so it is built before the hub.
    this.hub = new QuestionHub(topic, {
      onRelay: (relay) => this.list.hear(relay),
      onConnected: () => this.list.catchUp(),
    });
    // An effect runs once right here and again with each new list. It may start a sending at once,
    // so tables, editor and hub have to exist by now.
    this.stopFinishing = effect(() => {
      const questions = this.list.all.value;
      // `finishArrived` runs up to its first await inside this call and can read the text and the
      // anonymous flag on the way. Without `untracked` the effect would subscribe to them and run
      // at each keystroke.
      untracked(() => this.finishArrived(questions));
    });
    this.connect();
  }

  async onPostQuestion() {
    const { editor } = this;
    if (editor.isSending.value) return;
    const refusal = refusalOf(editor.text.value);
    if (refusal) return void MessageBox.alert(...refusal);
    // Set before the first await: a second tap already finds it. A refused text has returned above
    // and leaves the form unlocked.
    editor.isSending.value = true;
    await this.holdingTheLine(this.sendWritten());
    editor.isSending.value = false;
  }

  /** A second tap on the same thumb withdraws the vote. */
  async rateQuestion(record: LiveQuestionVote, thumb: 'up' | 'down') {
    const { RowKey } = record;
    // One vote at a time for a question: while its key is in the map, taps on either thumb are
    // dropped.
    if (this.voting.value.has(RowKey)) return;
    // With a stored up, a tap on up gives null and a tap on down gives 'down'.
    const vote = voteOf(record.MyThumbsUp, record.MyThumbsDown) === thumb ? null : thumb;
    // A new map, because a signal notifies by identity and would miss a change inside the old one.
    // A withdrawn vote is kept as null, so the key is present for it too.
    this.voting.value = new Map(this.voting.value).set(RowKey, vote);
    try {
      const stored = this.tables.vote(record, vote);
      // Not awaited, so the thumb needn't wait for the hub. If the write fails, `allSettled` takes
      // up the rejection of this branch, and the await below reports it once.
      this.holdingTheLine(stored.then((row) => this.hub.tellChange('postLiveQuestionRating', row)));
      const row = await stored;
      // The list gets the stored vote before the key leaves `voting`; the other way round the
      // thumb would briefly show the old vote.
      this.list.update(RowKey, { ...countsOf(row), ...ownVote(vote) });
    } catch (error) {
      const text = getMessage('UnableToVote', 'Your vote could not be counted. Please try again.');
      tellFailure({ what: 'Voting for a question', text }, error);
    }
    // Reached after a failure as well, and the thumb falls back to the stored vote. It filters the
    // present map, since votes for other questions may have come or gone during the await.
    this.voting.value = new Map([...this.voting.value].filter(([key]) => key !== RowKey));
  }

  async offerChanges(record: LiveQuestionVote) {
    const chosen = await chooseAction({
      label: record.Question,
      actions: [
        { id: 'edit', text: getMessage('EditQuestion', 'Edit Question'), isMain: true },
        { id: 'delete', text: getMessage('DeleteQuestion', 'Delete Question') },
      ],
      cancelText: getMessage('Cancel', 'Cancel'),
    });
    if (chosen === 'edit') this.editor.edit(record);
    if (chosen === 'delete' && (await confirmDeletion())) await this.deleteQuestion(record);
  }

  async dispose() {
    this.isOpen = false;
    // Stopped before the waiting below, so that a late list can't start another sending.
    this.stopFinishing();
    this.list.dispose();
    // A question that is stored meanwhile has yet to be told.
    for (let ended: unknown; ended !== this.underWay; await ended) ended = this.underWay;
    // By now `underWay` has stayed the same over a whole await. Sending a question, for one, adds
    // its `tellWording` to the chain while it is itself being awaited, and the loop then goes
    // round again.
    this.hub.close();
  }

  /** What is on its way when the screen is left still needs the connection, or the others would never hear of it. */
  private holdingTheLine<Result>(work: Promise<Result>) {
    // Each link holds the chain so far, so the newest ends after all the earlier ones.
    // `allSettled` also waits for failed work without rejecting, while the caller still gets the
    // failure from the returned promise.
    this.underWay = Promise.allSettled([this.underWay, work]);
    return work;
  }

  private async connect() {
    // The last two conditions are read after the await: the screen may have been left, or the
    // network lost, while the hub was opening.
    if ((await this.hub.open()) || !this.isOpen || !isOnline()) return;
    MessageBox.alert(getMessage('Error', 'Error'), getMessage('CouldNotConnect'));
  }

  private async sendWritten() {
    // Read before the await, so the choice between changing and asking is the one that stood when
    // the button was pressed.
    const { editRecord } = this.editor;
    if (!isOnline() || !(await this.hub.connectsInTime())) {
      return void MessageBox.alert(getMessage('Offline'), getMessage('OfflineLiveQuestionMessage'));
    }
    await (editRecord ? this.updateQuestion(editRecord) : this.postNewQuestion());
  }

  private async postNewQuestion() {
    // Counts the attempt before its outcome is known. `finishArrived` calls `sendQuestion`
    // directly and so doesn't count the same question again.
    processTrackingPoint('SubmittedLiveQA', this.topic.id);
    try {
      await this.sendQuestion();
    } catch (error) {
      tellFailure({ what: 'Asking a question', text: getMessage('UnableToSubmitAThisTime') }, error);
    }
  }

  private async sendQuestion() {
    const wording = await this.wording();
    const { questionId, isRepeated } = this.editor.beginSending();
    // Two keys for one question id: the first fits the present choice between named and anonymous,
    // the other is the one that the opposite choice would have given.
    const [RowKey, otherKey] = await keysFor(questionId, !wording.Details);
    const row = await this.tables.add(RowKey, wording);
    // The earlier try may have been stored, and with the name that is now kept back. If it wasn't, nobody must hear of it.
    const other = { PartitionKey: row.PartitionKey, RowKey: otherKey };
    if (isRepeated && (await this.tables.remove(other))) await this.hub.tellChange('deleteLiveQuestion', other);
    // The outcome is shown without waiting for the hub, but `dispose` does wait for it.
    this.holdingTheLine(this.hub.tellWording('postLiveQuestion', row));
    this.editor.finish(outcomeOf(row));
    checkIfRewardAvailable('LiveQuestionParticipation', this.topic.id);
  }

  /** A try that seemed to fail, or that the app didn't outlive, may have arrived: then it is finished here. */
  private async finishArrived(questions: readonly LiveQuestionVote[]) {
    const { editor } = this;
    const tried = editor.triedQuestion;
    // The text must match as well as the id: a draft that was altered since the try is not what
    // was stored.
    const isTried = (one: LiveQuestionVote) => questionIdIn(one) === tried?.questionId && one.Question === tried.text;
    if (!questions.some(isTried)) return;
    editor.isSending.value = true;
    // Sends once more by the usual way, which also clears a row under the other key and finishes
    // the editor. A failure goes to the log, as no tap is waiting for an answer.
    await this.holdingTheLine(this.sendQuestion()).catch((error) => logFailure('Finishing a question', error));
    editor.isSending.value = false;
  }

  private async updateQuestion(record: LiveQuestionVote) {
    try {
      const wording = await this.wording();
      const [RowKey] = await keysFor(questionIdIn(record), !wording.Details);
      // The question id stays, so the key differs just when the asker has switched between named
      // and anonymous. Then the row is copied to the new key instead of being reworded in place.
      const isSame = RowKey === record.RowKey;
      const row = await (isSame ? this.tables.reword(record, wording) : this.tables.copy(record, RowKey, wording));
      // Dropped after the copy is stored: a failure in between leaves the question under two keys
      // and not under none.
      if (!isSame) await this.dropKey(record);
      // Under a new key the row is a new question to the others, who have just been told that the
      // old one is gone.
      this.holdingTheLine(this.hub.tellWording(isSame ? 'updateLiveQuestion' : 'postLiveQuestion', row));
      this.list.update(record.RowKey, { Question: row.Question });
      this.editor.finish(outcomeOf(row));
    } catch (error) {
      const text = getMessage('UnableToUpdateQuestion', 'Unable to update question');
      tellFailure({ what: 'Changing a question', text }, error);
    }
  }

  private async deleteQuestion({ PartitionKey, RowKey }: LiveQuestionVote) {
    const removed = this.tables.remove({ PartitionKey, RowKey });
    // Hangs on the removal itself and not on the mask, so the others are told even if the screen
    // is left. When the removal fails, `then` is skipped and they hear nothing.
    this.holdingTheLine(removed.then(() => this.hub.tellChange('deleteLiveQuestion', { PartitionKey, RowKey })));
    const remove = async () => {
      await removed;
      this.list.remove(RowKey);
      // Otherwise the form would go on changing a question that is no longer there.
      if (this.editor.editRecord?.RowKey === RowKey) this.editor.stopEditing();
    };
    const text = getMessage('UnableToDeleteQuestion', 'Unable to delete question');
    await underBriefMask(remove).catch((error) => tellFailure({ what: 'Deleting a question', text }, error));
  }

  /** What the question was called before it was given or lost its asker's name. */
  private async dropKey({ PartitionKey, RowKey }: Keys) {
    await this.tables.remove({ PartitionKey, RowKey });
    await this.hub.tellChange('deleteLiveQuestion', { PartitionKey, RowKey });
  }

  /**
   * The fields are evaluated in order: text and name are taken before the wait for `isModerated`,
   * and what is typed meanwhile doesn't get in. Null in `Details` marks an anonymous question, and
   * `sendQuestion` and `updateQuestion` choose the key by it.
   */
  private async wording(): Promise<Wording> {
    return {
      Question: this.editor.text.value,
      Details: this.editor.isAnonymous.value ? null : JSON.stringify(getContactDetails()),
      Approved: !(await this.hub.isModerated()),
    };
  }
}

/**
 * Answers the arguments for the alert, or null when the text may go. A text of exactly
 * `LONGEST_QUESTION` characters passes, one more is refused.
 */
function refusalOf(text: string): [title: string | null, message: string | null] | null {
  if (text === '') {
    return [getMessage('MoreInfo'), getMessage('PleaseEnterQuestion', 'Please enter your question before submitting')];
  }
  return text.length > LONGEST_QUESTION ? [getMessage('Error', 'Error'), getMessage('MaxPostMessage')] : null;
}

/**
 * Goes by the stored row, not by what was sent. A row without `Approved` counts as awaiting
 * approval.
 */
const outcomeOf = ({ Approved }: Partial<Wording>) =>
  Approved
    ? getMessage('QuestionSent', 'Your question has been sent.')
    : getMessage('QuestionAwaitsApproval', 'Sent. The host reads it before the others do.');

const confirmDeletion = () =>
  MessageBox.confirm(
    getMessage('Confirm', 'Confirm'),
    getMessage('DeleteQuestionConfirmation', 'Are you sure you would like to delete this question?'),
  );
