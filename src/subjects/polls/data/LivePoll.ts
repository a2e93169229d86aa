/*
 * Holds the poll questions of one session as signals and decides when the tables are read. A push
 * or a catch-up from the hub goes through the reader to a refresh, which replaces the list of
 * questions and, while a panel is open, also reads responses and starts the timer for live
 * questions. The count of open panels ties this together: it decides whether answers are read
 * along and whether the timer is set.
 */
import { batch, computed, signal } from '@preact/signals';
import { CatchUp } from '../../../core/hub/CatchUp';
import { follow } from '../../../core/hub/VirtualAttendeeConnectionHelper';
import { isOnline } from '../../../core/offline/connection';
import { PollQuestion } from './PollQuestion';
import { type LivePollQuestionItem, shownQuestions } from './questions';
import { hasPolls, readAnswers, readQuestions } from './tables';

const RESPONSE_REFRESH_MS = 3000;

/** The poll of one session. Questions are read when the host says so; responses only while somebody looks at them. */
export class LivePoll {
  readonly questions = signal<readonly PollQuestion[]>([]);
  readonly isLive = computed(() => this.questions.value.some(({ item }) => item.value.live));
  /** Whether the questions have come with their answers, as a panel needs them. */
  readonly hasAnswers = signal(false);
  /**
   * By question id, and kept when a question leaves the list, so that one that is hidden and shown
   * again gets back the same object with its responses and typed word.
   */
  private readonly known = new Map<string, PollQuestion>();
  private readonly reader = new CatchUp(() => this.refreshLivePollQuestions());
  private readonly stopFollowing: () => void;
  private panels = 0;
  private responseRefreshInterval: ReturnType<typeof setInterval> | undefined;

  constructor(private readonly itemId: string) {
    const read = () => this.reader.run();
    this.reader.runAtTheLatest();
    this.stopFollowing = follow({ groupId: itemId, on: { refreshLivePollQuestions: read }, catchUp: read });
  }

  /** Keeps the results fresh, until the returned function is called. */
  showResults() {
    this.panels++;
    // The last refresh may have run without a panel and so without answers.
    this.reader.run();
    return () => {
      this.panels--;
      if (this.panels === 0) clearInterval(this.responseRefreshInterval);
    };
  }

  dispose() {
    this.panels = 0;
    clearInterval(this.responseRefreshInterval);
    this.stopFollowing();
    this.reader.stop();
    for (const { reader } of this.known.values()) reader.stop();
  }

  private async refreshLivePollQuestions() {
    // Fixed before the reading, as a panel may open meanwhile: hasAnswers must tell what this run
    // asked for.
    const withAnswers = this.panels > 0;
    const [rows, answers] = hasPolls()
      ? await Promise.all([readQuestions(this.itemId), withAnswers ? readAnswers(this.itemId) : []])
      : [[], []];
    batch(() => {
      this.questions.value = shownQuestions(rows, answers).map((item) => this.questionOf(item));
      this.hasAnswers.value = withAnswers;
    });
    clearInterval(this.responseRefreshInterval);
    // The last panel may have closed during the reading, and its clearInterval would have come too
    // early for a timer set below.
    if (!withAnswers || this.panels === 0) return;
    // Questions that are over get their responses here, once per refresh; the timer goes on with
    // the live ones only.
    for (const { reader } of this.questions.value) reader.run();
    if (this.isLive.value) this.responseRefreshInterval = setInterval(() => this.readLive(), RESPONSE_REFRESH_MS);
  }

  private readLive() {
    // The timer itself runs on, so reading resumes with the first tick after the page is visible
    // and online again.
    if (document.hidden || !isOnline()) return;
    for (const { item, reader } of this.questions.value) if (item.value.live) reader.runUnlessReading();
  }

  private questionOf(item: LivePollQuestionItem) {
    const question = this.known.get(item.questionId) ?? new PollQuestion(item);
    // A known question takes over the new row through its signal instead of being replaced.
    question.item.value = item;
    this.known.set(item.questionId, question);
    return question;
  }
}
