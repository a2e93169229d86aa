import { askOrFind } from '../askOrFind';
import type { CloudTable, Keys } from './CloudTable';
import { isStored } from './values';

/** Like `insert`, for a row that the attendee may read: when every answer was lost, the row itself tells. */
export const insertOrFind = <Columns extends object>(table: CloudTable<Columns>, row: Keys & Columns) =>
  askOrFind(
    () => table.insert(row),
    () => findWritten(table, row),
  );

export async function mergeOrFind<Columns extends object>(table: CloudTable<Columns>, row: Keys & Partial<Columns>) {
  await askOrFind<unknown>(
    () => table.merge(row),
    () => findWritten(table, row),
  );
}

async function findWritten<Columns extends object>(table: CloudTable<Columns>, row: Keys & Partial<Columns>) {
  const stored = await table.get(row);
  return stored && isStored(row, stored) ? true : undefined;
}
