/*
 * Holds a text while it is written and follows the mention that is open in it. Typing updates the
 * draft, the mention and the search for people together; choosing a person then puts the name in
 * the mention's place and closes it. Appending and clearing close it too, because its positions
 * belong to the text before them.
 */
import { batch, computed, signal } from '@preact/signals';
import { getMessage } from '../../../../core/app';
import { logFailure } from '../../../../core/log';
import * as MessageBox from '../../../../core/MessageBox';
import type { Attendee } from '../../../../data/records/people';
import { Collection } from '../../../../data/stores/Collection';
import { SocialWallAttendees } from '../../../../data/stores/stores';
import { asShown, nameOf } from '../../../../subjects/people/appearance';
import { afterTyping, charactersLeft, EMPTY_DRAFT, mentionAt, NO_BREAK, replace, type Span, withTag } from './draft';

export type ReadAttendees = () => Promise<readonly Attendee[]>;

/** The text of a post or a comment while it is written, and the people whom an "@" offers. */
export class Editor {
  readonly draft;
  readonly people = new Collection(SocialWallAttendees);
  private readonly mention = signal<Span | null>(null);
  /**
   * An open mention that matches nobody doesn't count as tagging.
   */
  readonly isTagging = computed(() => this.mention.value !== null && this.people.groups.value.some(hasItems));
  private hasPeople = false;

  constructor(
    private readonly attendees: ReadAttendees,
    draft = EMPTY_DRAFT,
  ) {
    this.draft = signal(draft);
  }

  get isEmpty() {
    return this.draft.value.text.trim() === '';
  }

  /** Tells the attendee when it isn't. */
  checkLength() {
    const fits = charactersLeft(this.draft.value) >= 0;
    if (!fits) MessageBox.alert(getMessage('Error'), getMessage('MaxPostMessage'));
    return fits;
  }

  onTyped(text: string, caret: number) {
    const mention = mentionAt(text, caret, this.mention.value);
    if (mention && !this.hasPeople) this.readPeople();
    batch(() => {
      this.draft.value = afterTyping(this.draft.value, text, caret);
      this.mention.value = mention;
      if (mention) this.people.search(text.slice(mention.start + 1, mention.end));
    });
  }

  /** Answers where the caret belongs. */
  tag(attendee: Attendee) {
    const mention = this.mention.value;
    if (!mention) return this.draft.value.text.length;
    const name = nameOf(asShown(attendee));
    this.draft.value = withTag(this.draft.value, mention, attendee.Id, name);
    this.stopTagging();
    // Behind the name and its NO_BREAK: a mention at 3 and a name of 8 characters give 11 plus the
    // length of NO_BREAK.
    return mention.start + name.length + NO_BREAK.length;
  }

  stopTagging() {
    this.mention.value = null;
  }

  append(line: string) {
    const { text } = this.draft.value;
    const end = { start: text.length, end: text.length };
    // An empty text, or one that ends in white space, gets the line without a further space.
    this.draft.value = replace(this.draft.value, end, /\S$/.test(text) ? ` ${line}` : line);
    this.stopTagging();
  }

  clear() {
    this.draft.value = EMPTY_DRAFT;
    this.stopTagging();
  }

  /** Not before the first "@": they may be thousands, and most pages are only read. */
  private async readPeople() {
    // Set before the wait, so that the next keys don't start a second reading. A failure takes it
    // back, and the next key within a mention tries again.
    this.hasPeople = true;
    try {
      this.people.replace(await this.attendees());
    } catch (error) {
      this.hasPeople = false;
      logFailure('Reading who can be tagged', error);
    }
  }
}

const hasItems = ({ items }: { items: readonly unknown[] }) => items.length > 0;
