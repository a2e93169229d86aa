import { useEffect, useMemo } from 'preact/hooks';
import { getMessage } from '../../core/app';
import { Markup, plainText } from '../../ui/Markup';
import { Page } from '../../ui/pages/Pages';
import { NoteDraft } from './NoteDraft';
import { NoteEditor } from './NoteEditor';
import { NotesTabs } from './NotesTabs';
import {
  checkMayTakeNotes,
  mayTakeNotes,
  type NotedItem,
  notebook,
  notesTotal,
  sendExport,
  signInText,
} from './SessionNotesHelper';

export const SessionNotesPage = ({ item }: { item: NotedItem }) => (
  <Page title={plainText(item.Name ?? '')}>
    <SessionNotes item={item} />
  </Page>
);

/** The attendee's note on one item. It fills the height that it is given. */
export function SessionNotes({ item: { AgendaItemId } }: { item: NotedItem }) {
  useEffect(() => void checkMayTakeNotes(), []);
  if (!mayTakeNotes() || !AgendaItemId) return <Markup class="notesExport" html={signInText()} />;
  return <Tabs key={AgendaItemId} itemId={AgendaItemId} />;
}

function Tabs({ itemId }: { itemId: string }) {
  const draft = useMemo(() => new NoteDraft(notebook, itemId), [itemId]);
  return (
    <NotesTabs count={notesTotal.value} onExport={sendExport}>
      <NoteEditor draft={draft} placeholder={getMessage('AddYourNotesHere', 'Add your notes here...')} />
    </NotesTabs>
  );
}
