import { writerOf } from '../../../../data/cloud/writerOf';
import { underOwnName } from '../../../../subjects/contacts/underOwnName';
import { nameOf } from '../../../../subjects/people/appearance';
import type { Written } from '../storage/rows';

/** The row as it is shown and searched. Its own name is kept for an edit, which writes it again. */
export function signed<Row extends Written>(row: Row): Row {
  const writer = underOwnName({ Id: writerOf(row), FirstName: row.ContactName, Photo: row.ContactPhoto });
  return { ...row, ContactName: nameOf(writer), ContactPhoto: writer.Photo ?? '' };
}
