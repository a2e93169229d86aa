import { batch, computed, signal } from '@preact/signals';
import { logFailure } from '../../core/log';
import { isOnline } from '../../core/offline/connection';
import { currentAuthor, type Notebook } from './Notebook';

/** Somebody may write for a whole talk without leaving the field, and the battery may end first. */
const LONGEST_UNSAVED_MS = 15_000;

export type DraftStatus = 'reading' | 'unreadable' | 'empty' | 'typing' | 'sending' | 'onDevice' | 'saved';

interface Settings {
  /** There is nothing to read first. */
  isNew?: boolean;
  /** What the table keeps beside a new text, if anything. It is given the text before. */
  detailsOf?(before: string): object | undefined;
}

/** One note while it is open. It shows the notebook's text, except for what has been typed since the last save. */
export class NoteDraft {
  private readonly typed = signal<{ text: string; before: string } | null>(null);
  private readonly isOpening = signal(false);
  /** The platform may end the session in the middle of a sentence: the text then waits for their next sign-in. */
  private readonly author = currentAuthor();
  private nextSave: ReturnType<typeof setTimeout> | undefined;

  readonly text = computed(() => this.typed.value?.text ?? this.notebook.textOf(this.key));

  /** Nobody writes over a note that they haven't seen. */
  readonly isLocked = computed(() => !this.settings.isNew && (this.isOpening.value || !this.notebook.isRead.value));

  readonly status = computed((): DraftStatus => {
    if (this.isLocked.value) return this.isOpening.value ? 'reading' : 'unreadable';
    if (this.typed.value) return 'typing';
    if (this.notebook.isWaiting(this.key)) return isOnline() ? 'sending' : 'onDevice';
    return this.text.value ? 'saved' : 'empty';
  });

  constructor(
    private readonly notebook: Notebook,
    private readonly key: string,
    private readonly settings: Settings = {},
  ) {
    if (!settings.isNew) this.open();
  }

  async open() {
    this.isOpening.value = true;
    await this.notebook.open().catch((error) => logFailure('Reading a note', error));
    this.isOpening.value = false;
  }

  type(text: string) {
    if (this.isLocked.peek()) return;
    this.typed.value = { text, before: this.typed.peek()?.before ?? this.text.peek() };
    this.nextSave ??= setTimeout(this.save, LONGEST_UNSAVED_MS);
  }

  /** A text that could be kept nowhere stays in the field, for the next try. */
  readonly save = () =>
    batch(async () => {
      const typed = this.takeTyped();
      if (!typed || typed.text === typed.before) return;
      const { text: Notes, before: Before } = typed;
      const details = this.settings.detailsOf?.(Before);
      const written = { ...this.author, RowKey: this.key, Notes, Before, Details: details && JSON.stringify(details) };
      if (!(await this.notebook.save(written))) this.typed.value ??= typed;
    });

  remove() {
    this.takeTyped();
    this.notebook.remove(this.key);
  }

  private takeTyped() {
    clearTimeout(this.nextSave);
    this.nextSave = undefined;
    const typed = this.typed.peek();
    this.typed.value = null;
    return typed;
  }
}
