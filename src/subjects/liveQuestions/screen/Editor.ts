import { batch, computed, signal } from '@preact/signals';
import { getMobileAppPreferences } from '../../../core/event';
import { guid } from '../../../core/random';
import { keepDraft, readDraft } from '../../../data/drafts';
import type { LiveQuestionVote } from '../../../data/records/live';

/** The attendee's choice holds from session to session. */
const anonymous = signal(false);

interface Edit {
  record: LiveQuestionVote;
  text: string;
  isAnonymous: boolean;
}

/** As it lies on the device. */
interface KeptDraft {
  text: string;
  isAnonymous: boolean;
  questionId?: string;
  edit?: Edit;
}

/** What is being written about one topic. It is there again when its screen is, also after the app was killed. */
class Draft {
  readonly text = signal('');
  readonly edit = signal<Edit>();
  readonly isSending = signal(false);
  /** Given at the first try to send it, and the same for every further one. */
  questionId: string | undefined;

  private readonly name: string;

  constructor(topicId: string) {
    this.name = `question-${topicId}`;
    this.restore();
  }

  keep() {
    const [text, edit] = [this.text.peek(), this.edit.peek()];
    const draft: KeptDraft = { text, isAnonymous: anonymous.peek(), questionId: this.questionId, edit };
    keepDraft(this.name, text || edit ? draft : null);
  }

  private async restore() {
    const kept = await readDraft<KeptDraft>(this.name);
    // Whoever was faster than the device goes on with what they have typed.
    if (!kept || this.text.peek() || this.edit.peek()) return;
    batch(() => {
      this.text.value = kept.text;
      this.edit.value = kept.edit;
      this.questionId = kept.questionId;
      if (kept.isAnonymous) anonymous.value = true;
    });
  }
}

const drafts = new Map<string, Draft>();

export const mayAskAnonymously = () => getMobileAppPreferences()?.LiveQuestionEnableAnonymousPosting === true;

/** The question being written. One that is edited lies over the new one, which is back afterwards. */
export class Editor {
  /** What became of the last question. */
  readonly outcome = signal('');
  private readonly draft: Draft;

  readonly text = computed(() => this.draft.edit.value?.text ?? this.draft.text.value);
  /** An edited question stays as anonymous as it was, unless the attendee says otherwise. */
  readonly isAnonymous = computed(() => this.draft.edit.value?.isAnonymous ?? anonymous.value);

  constructor(topicId: string) {
    this.draft = drafts.get(topicId) ?? new Draft(topicId);
    drafts.set(topicId, this.draft);
  }

  /** Holds for who leaves and comes back meanwhile: the field is emptied when its question has arrived. */
  get isSending() {
    return this.draft.isSending;
  }

  get editRecord() {
    return this.draft.edit.value?.record;
  }

  /** One that was sent, but isn't known to have arrived. */
  get triedQuestion() {
    const { questionId, text, edit, isSending } = this.draft;
    return questionId && !edit.peek() && !isSending.peek() ? { questionId, text: text.peek() } : null;
  }

  /** `isRepeated` says that an earlier try may have stored the question. */
  beginSending() {
    const { questionId } = this.draft;
    this.draft.questionId ??= guid();
    this.draft.keep();
    return { questionId: this.draft.questionId, isRepeated: questionId !== undefined };
  }

  type(text: string) {
    // Who begins anew asks another question. A try that seemed to fail may have stored the first, and that stays.
    if (!this.editRecord && text.length <= 1) this.draft.questionId = undefined;
    this.outcome.value = '';
    this.change({ text });
  }

  toggleAnonymous() {
    this.change({ isAnonymous: !this.isAnonymous.value });
  }

  edit(record: LiveQuestionVote) {
    if (this.isSending.value) return;
    this.draft.edit.value = { record, text: record.Question, isAnonymous: !record.Details };
    this.draft.keep();
    this.outcome.value = '';
  }

  stopEditing() {
    this.draft.edit.value = undefined;
    this.draft.keep();
  }

  finish(outcome: string) {
    batch(() => {
      this.outcome.value = outcome;
      if (this.editRecord) return this.stopEditing();
      this.draft.questionId = undefined;
      this.change({ text: '' });
    });
  }

  private change(change: Partial<Pick<Edit, 'text' | 'isAnonymous'>>) {
    const { draft } = this;
    const edit = draft.edit.value;
    if (edit) draft.edit.value = { ...edit, ...change };
    else {
      draft.text.value = change.text ?? draft.text.value;
      anonymous.value = change.isAnonymous ?? anonymous.value;
    }
    draft.keep();
  }
}
