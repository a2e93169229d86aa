/*
 * Connects the shared notebook to the list of notes and opens the editor pages. Notes are not kept
 * here: groups is computed from the notebook's signal, so the list follows whatever changes there.
 * Opening and refreshing both go through telling, which turns a failure into a message and the
 * answer false.
 */
import { computed, signal } from '@preact/signals';
import { getMessage } from '../../../core/app';
import * as MessageBox from '../../../core/MessageBox';
import { guid } from '../../../core/random';
import { getServerInstant } from '../../../core/time/TimeProvider';
import { tellFailure } from '../../../core/waiting/underMask';
import { everyFewMinutes } from '../../../core/waiting/whenBehind';
import type { Card } from '../../../navigation/cards/Card';
import { mayTakeNotes, notebook } from '../../../subjects/notes/EventNotesHelper';
import type { Note } from '../../../subjects/notes/Notebook';
import { NoteDraft } from '../../../subjects/notes/NoteDraft';
import type { ListSource } from '../../../ui/list/lines';
import { EventNotePage } from './EventNotePage';
import { newestFirst } from './noteRows';

/** The attendee's notes about the event as a whole. */
export class EventNotesModel implements ListSource<Note> {
  /**
   * One group without a heading. The newest date comes first, and notes of the same date are
   * ordered by their text.
   */
  readonly groups = computed(() => [{ heading: '', items: newestFirst(notebook.notes.value.values()) }]);
  readonly question = signal(null);
  /**
   * Time of the last successful refresh by the attendee, null before the first. The load in onShow
   * does not set it.
   */
  readonly refreshed = signal<Date | null>(null);
  /** The attendee writes on other devices, too. */
  readonly dispose = everyFewMinutes(() => this.card.shown.peek() && notebook.renew());

  constructor(private readonly card: Card) {}

  keyOf({ RowKey }: Note) {
    return RowKey;
  }

  onShow() {
    return this.telling(notebook.open());
  }

  readonly onRefresh = async () => {
    const isCurrent = await this.telling(notebook.load());
    // A failed load leaves the earlier time in place.
    if (isCurrent) this.refreshed.value = new Date(getServerInstant());
    return isCurrent;
  };

  readonly onEventNoteTap = ({ RowKey }: Note) => {
    // The page and deleteNote share this draft, so both act on the same note.
    const draft = new NoteDraft(notebook, RowKey);
    this.card.stack.push(() => <EventNotePage draft={draft} onDelete={() => this.deleteNote(draft)} />);
  };

  /** It comes to be with its first save. */
  readonly onNewNote = () => {
    if (!mayTakeNotes()) {
      MessageBox.alert(getMessage('Error', 'Error'), getMessage('PleaseLoginToAddNotes', 'Please log in to add notes'));
      return;
    }
    // The key is made here, since a new note has no row yet to take one from.
    const draft = new NoteDraft(notebook, guid(), { isNew: true });
    this.card.stack.push(() => <EventNotePage draft={draft} />);
  };

  private async deleteNote(draft: NoteDraft) {
    const question = getMessage('RemovedEventNoteConfirmation', 'Are you sure you would like to delete this note?');
    // A refusal leaves both the note and its page as they were.
    if (!(await MessageBox.confirm(getMessage('Confirm', 'Confirm'), question))) return;
    draft.remove();
    // The page on the stack belongs to the removed note, so it has to go as well.
    this.card.stack.reset();
  }

  /**
   * Takes a load that is already under way and does not pass its failure on, so callers go by the
   * boolean instead of catching.
   */
  private async telling(load: Promise<void>) {
    try {
      await load;
      return true;
    } catch (error) {
      const text = getMessage('UnableToFetchEventNotes', 'Unable to fetch Event Notes');
      tellFailure({ what: 'Loading event notes', text }, error);
      return false;
    }
  }
}
