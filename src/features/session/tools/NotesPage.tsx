/*
 * Frames the notes on a session in a page titled by the caller.
 */
import { SessionNotes } from '../../../subjects/notes/SessionNotes';
import { Page } from '../../../ui/pages/Pages';
import type { ToolPageProps } from '../SessionContext';

export const NotesPage = ({ item, title }: ToolPageProps) => (
  <Page title={title}>
    <SessionNotes item={item} />
  </Page>
);
