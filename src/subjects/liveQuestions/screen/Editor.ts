import { batch, type Signal, signal } from '@preact/signals';
import { getMyContactId } from '../../../core/attendee';
import { getMobileAppPreferences } from '../../../core/event';
import { guid } from '../../../core/random';
import type { LiveQuestionVote } from '../../../data/records/live';

/** The attendee's choice holds from session to session. */
const anonymous = signal(false);

interface Draft {
  text: Signal<string>;
  isSending: Signal<boolean>;
  /** Given at the first try to send it, and the same for every further one. */
  rowKey?: string;
}

/** By topic. What was typed is there again when its screen is. */
const drafts = new Map<string, Draft>();

export const mayAskAnonymously = () => getMobileAppPreferences()?.LiveQuestionEnableAnonymousPosting === true;

/** The question being written. One that is edited lies over the new one, which is back afterwards. */
export class Editor {
  /** What became of the last question. */
  readonly outcome = signal('');
  private readonly draft: Draft;
  private readonly editing = signal<{ record: LiveQuestionVote; text: Signal<string>; anonymous: Signal<boolean> }>();

  constructor(partitionKey: string) {
    this.draft = drafts.get(partitionKey) ?? { text: signal(''), isSending: signal(false) };
    drafts.set(partitionKey, this.draft);
  }

  /** Holds for who leaves and comes back meanwhile: the field is emptied when its question has arrived. */
  get isSending() {
    return this.draft.isSending;
  }

  get editRecord() {
    return this.editing.value?.record;
  }

  get text() {
    return (this.editing.value ?? this.draft).text;
  }

  /** An edited question stays as anonymous as it was, unless the attendee says otherwise. */
  get anonymous() {
    return this.editing.value?.anonymous ?? anonymous;
  }

  get rowKey() {
    this.draft.rowKey ??= `${getMyContactId()}_${guid()}`;
    return this.draft.rowKey;
  }

  type(text: string) {
    // Who begins anew asks another question. A try that seemed to fail may have stored the first, and that stays.
    if (!this.editRecord && text.length <= 1) this.draft.rowKey = undefined;
    this.text.value = text;
    this.outcome.value = '';
  }

  edit(record: LiveQuestionVote) {
    if (this.isSending.value) return;
    this.editing.value = { record, text: signal(record.Question), anonymous: signal(!record.Details) };
    this.outcome.value = '';
  }

  stopEditing() {
    this.editing.value = undefined;
  }

  finish(outcome: string) {
    batch(() => {
      this.text.value = '';
      if (!this.editRecord) this.draft.rowKey = undefined;
      this.stopEditing();
      this.outcome.value = outcome;
    });
  }
}
