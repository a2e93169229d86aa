import { computed, effect, type ReadonlySignal, signal } from '@preact/signals';
import { getMessage } from '../../../core/app';
import { CatchUp } from '../../../core/hub/CatchUp';
import * as MessageBox from '../../../core/MessageBox';
import { isOnline } from '../../../core/offline/connection';
import type { LiveQuestionVote } from '../../../data/records/live';
import type { ListSource } from '../../../ui/list/lines';
import { recogniseOwn } from './ownKeys';
import type { QuestionTables } from './QuestionTables';
import type { Relay } from './relays';
import { hasAnswer, questionsOn } from './tabs';

/** The questions of one screen under its tabs: what the table held, and what has been relayed since. */
export class QuestionList implements ListSource<LiveQuestionVote> {
  private readonly questions = signal<readonly LiveQuestionVote[]>([]);
  /** Whatever the tab. */
  readonly all: ReadonlySignal<readonly LiveQuestionVote[]> = this.questions;
  readonly tab = signal('Top');
  private readonly refreshes = signal(0);
  /** Another tab is read from the top, and so is what the attendee has asked to see anew. */
  readonly question = computed(() => `${this.tab.value} ${this.refreshes.value}`);
  readonly groups = computed(() => [{ heading: '', items: questionsOn(this.tab.value, this.questions.value) }]);
  readonly state = signal<'loading' | 'failed' | 'loaded'>('loading');
  /** Something happened while the attendee was reading further down. */
  readonly isBehind = signal(false);
  isScrolled = false;

  readonly answered = computed(() => this.questions.value.filter(hasAnswer).map(({ RowKey }) => RowKey));
  private readonly seenAnswers = signal(new Set<string>());
  readonly newAnswers = computed(() => this.answered.value.filter((key) => !this.seenAnswers.value.has(key)).length);
  private readonly stops = [
    effect(() => {
      if (this.tab.value === 'Answered') this.seenAnswers.value = new Set(this.answered.value);
    }),
    effect(() => void recogniseOwn(this.questions.value)),
  ];

  private readonly reader = new CatchUp(() => this.load());
  /** What changes while the table is being read may be missing from its answer. */
  private meanwhile: Relay['apply'][] | undefined;
  private tellsFailure = true;

  constructor(private readonly tables: Pick<QuestionTables, 'read' | 'isReadable'>) {
    this.reader.runAtTheLatest();
  }

  keyOf({ RowKey }: LiveQuestionVote) {
    return RowKey;
  }

  catchUp() {
    if (this.isScrolled) this.isBehind.value = true;
    else this.reader.run();
  }

  refresh() {
    this.tellsFailure = true;
    this.refreshes.value++;
    return this.reader.run();
  }

  hear({ apply, waitsWhileScrolled }: Relay) {
    if (waitsWhileScrolled && this.isScrolled) this.isBehind.value = true;
    else this.change(apply);
  }

  update(rowKey: string, changes: Partial<LiveQuestionVote>) {
    this.change((all) => all.map((one) => (one.RowKey === rowKey ? { ...one, ...changes } : one)));
  }

  remove(rowKey: string) {
    this.change((all) => all.filter(({ RowKey }) => RowKey !== rowKey));
  }

  dispose() {
    this.tellsFailure = false;
    this.reader.stop();
    for (const stop of this.stops) stop();
  }

  private change(apply: Relay['apply']) {
    this.meanwhile?.push(apply);
    this.questions.value = apply(this.questions.value);
  }

  private async load() {
    if (!this.tables.isReadable) {
      this.state.value = 'loaded';
      return;
    }
    const meanwhile: Relay['apply'][] = [];
    this.meanwhile = meanwhile;
    this.isBehind.value = false;
    const { questions, failure } = await this.tables.read();
    this.meanwhile = undefined;
    // A part of the list is better than none, but not better than the whole of a while ago.
    if (!failure || this.state.value !== 'loaded') {
      this.questions.value = meanwhile.reduce<readonly LiveQuestionVote[]>((all, apply) => apply(all), questions);
      this.state.value = failure ? 'failed' : 'loaded';
    }
    const tells = this.tellsFailure && isOnline();
    this.tellsFailure = false;
    if (!failure) return;
    this.isBehind.value = true;
    if (tells)
      MessageBox.alert(getMessage('Error', 'Error'), getMessage('UnableToFetchVotingData', 'Unable to fetch data'));
    throw failure;
  }
}
