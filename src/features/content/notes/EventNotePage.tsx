/*
 * Shows a note draft in the editor, on a page that has a delete button if a handler for it is
 * given.
 */
import { getMessage } from '../../../core/app';
import type { NoteDraft } from '../../../subjects/notes/NoteDraft';
import { NoteEditor } from '../../../subjects/notes/NoteEditor';
import { Icon } from '../../../ui/Icon';
import { Page } from '../../../ui/pages/Pages';

/** Without `onDelete` the note is a new one. */
export function EventNotePage({ draft, onDelete }: { draft: NoteDraft; onDelete?: () => unknown }) {
  // Undefined without a handler, and the page then gets no button.
  const bin = onDelete && (
    <button type="button" name="deleteButton" aria-label={getMessage('Delete', 'Delete')} onClick={onDelete}>
      <Icon css="far fa-trash-alt" />
    </button>
  );
  // The missing handler also marks the note as new, and that is when the editor is told to take
  // the focus.
  return (
    <Page title={getMessage('Notes', 'Notes')} buttons={bin}>
      <NoteEditor draft={draft} takesFocus={!onDelete} />
    </Page>
  );
}
