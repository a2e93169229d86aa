import type { CloudTable } from '../../../data/cloud/CloudTable';
import { where } from '../../../data/cloud/values';
import { joinTexts } from '../joinTexts';

export interface Note {
  RowKey: string;
  Notes: string;
  /** When it was last saved, in ISO 8601. */
  Date: string;
}

/** One thing that an attendee did to a note, as it waits on the device. */
export interface Change {
  Id: string;
  EventId: string;
  PartitionKey: string;
  RowKey: string;
  /** Null deletes the note. */
  Notes: string | null;
  /** What the note said when the attendee began to type. */
  Before: string;
  Date: string;
  /** The record that the note is about, as JSON text, for tables that keep it. */
  Details?: string;
}

export type NoteTable = CloudTable<{ Notes: string; Date?: string; Details?: string }>;

/** The notes as they will be once the changes have arrived. */
export function withChanges(notes: readonly Note[], changes: readonly Change[]) {
  const byKey = new Map(notes.map((note) => [note.RowKey, note]));
  for (const { RowKey, Notes, Date: date } of changes) {
    if (Notes === null) byKey.delete(RowKey);
    else byKey.set(RowKey, { RowKey, Notes, Date: date });
  }
  return byKey;
}

const ownRows = (contactId: string) => where`PartitionKey eq ${contactId}`;
const textOf = (column: unknown) => (typeof column === 'string' ? column : '');

export async function readNotes(table: NoteTable, contactId: string, isDated: boolean): Promise<Note[]> {
  const rows = await table.all({ condition: ownRows(contactId), columns: isDated ? undefined : ['Notes'] });
  return rows.map(({ RowKey, Notes, Date: date, Timestamp }) => ({
    RowKey,
    Notes: textOf(Notes),
    Date: textOf(date) || textOf(Timestamp),
  }));
}

/** Writes the newest of one note's changes, for the earlier ones too. Answers the change as it was stored. */
export async function writeChange(table: NoteTable, newest: Change, earlier: readonly Change[], isDated: boolean) {
  const { PartitionKey, RowKey, Notes, Details } = newest;
  const keys = { PartitionKey, RowKey };
  if (Notes === null) {
    await table.delete(keys);
    return newest;
  }
  // A query, as browsers print the signed address of a single row that isn't there.
  const thisRow = { condition: where`PartitionKey eq ${PartitionKey} and RowKey eq ${RowKey}`, columns: [] };
  const [[stored], time] = await Promise.all([table.all(thisRow), isDated && table.getTime(ownRows(PartitionKey))]);
  const stamp = time ? { Date: time.toISOString() } : {};
  const others = Details === undefined ? stamp : { ...stamp, Details };
  if (!stored && (await table.insert({ ...keys, Notes, ...others }))) return { ...newest, ...stamp };

  const seen = [...earlier, newest].flatMap((change) => [change.Before, change.Notes ?? '']);
  const row = await table.change(keys, (now) => ({ Notes: joinTexts(Notes, textOf(now.Notes), seen), ...others }));
  return { ...newest, Notes: textOf(row.Notes), ...stamp };
}
