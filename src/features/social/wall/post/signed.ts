import { writerOf } from '../../../../data/cloud/writerOf';
import { underOwnName } from '../../../../subjects/contacts/underOwnName';
import { nameOf } from '../../../../subjects/people/appearance';
import type { Written } from '../storage/rows';

/**
 * The row as it is shown and searched. Its own name is kept for an edit, which writes it again. Adverts, announcements
 * and what was seen elsewhere are the organiser's: an attendee has written a post, whatever the row says.
 */
export function signed<Row extends Written & { PostType?: string }>(row: Row): Row {
  const claimed = { Id: writerOf(row), FirstName: row.ContactName, Photo: row.ContactPhoto };
  const writer = underOwnName(claimed);
  if (writer === claimed) return row;
  return { ...row, ContactName: nameOf(writer), ContactPhoto: writer.Photo ?? '', PostType: 'Post' };
}
