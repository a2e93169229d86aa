/*
 * Shows the attendee's note on one item, either as a whole page titled with the item's name as
 * plain text, or as the bare editor that this page wraps.
 */
import { plainText } from '../../ui/Markup';
import { Page } from '../../ui/pages/Pages';
import { OwnNote } from './page/OwnNote';
import * as SessionNotesHelper from './SessionNotesHelper';

export const SessionNotesPage = ({ item }: { item: SessionNotesHelper.NotedItem }) => (
  <Page title={plainText(item.Name ?? '')}>
    <SessionNotes item={item} />
  </Page>
);

/** The attendee's note on one item. */
export const SessionNotes = ({ item: { AgendaItemId } }: { item: SessionNotesHelper.NotedItem }) => (
  <OwnNote kind={SessionNotesHelper} id={AgendaItemId} />
);
