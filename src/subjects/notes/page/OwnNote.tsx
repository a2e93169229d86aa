import { useEffect, useMemo, useRef } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { Markup } from '../../../ui/Markup';
import { NoteDraft } from '../NoteDraft';
import { NoteEditor } from '../NoteEditor';
import { NotesTabs } from '../NotesTabs';
import { checkMayTakeNotes, type NotesKind } from './NotesKind';

interface Props {
  kind: NotesKind;
  /** What the note is about: its key in the notebook. */
  id: string | null | undefined;
  /** See `NoteDraft`. */
  detailsOf?(before: string): object;
}

/** The attendee's note on one thing. It fills the height that it is given. */
export function OwnNote({ kind, id, detailsOf }: Props) {
  useEffect(() => void checkMayTakeNotes(kind), [kind]);
  if (!kind.mayTakeNotes() || !id) return <Markup class="notesHint" html={kind.signInText()} />;
  return <OpenNote key={id} kind={kind} id={id} detailsOf={detailsOf} />;
}

function OpenNote({ kind: { notebook, sendExport }, id, detailsOf }: Props & { id: string }) {
  const latest = useRef(detailsOf);
  latest.current = detailsOf; // the record may be renewed while the note is open
  const draft = useMemo(
    () => new NoteDraft(notebook, id, { detailsOf: (before) => latest.current?.(before) }),
    [notebook, id],
  );
  const editor = <NoteEditor draft={draft} placeholder={getMessage('AddYourNotesHere', 'Add your notes here...')} />;
  if (!sendExport) return editor;
  return (
    <NotesTabs count={notebook.total.value} onExport={sendExport}>
      {editor}
    </NotesTabs>
  );
}
