import type { Edm, EdmTypes, TableEntity } from '@azure/data-tables';

/** What a column of a cloud table holds. Moments are written as dates, and read as ISO 8601 texts. */
export type Value = string | number | boolean | Date | null | undefined;

const GREATEST_INT32 = 2 ** 31 - 1;
const isLong = (value: unknown): value is number => Number.isInteger(value) && Math.abs(Number(value)) > GREATEST_INT32;

/** Writes a condition on rows, with its values escaped: where`PartitionKey eq ${contactId}`. */
export function where(texts: TemplateStringsArray, ...values: Value[]) {
  return String.raw({ raw: texts }, ...values.map(literal));
}

function literal(value: Value) {
  if (typeof value === 'string') return `'${value.replaceAll("'", "''")}'`;
  if (value instanceof Date) return `datetime'${value.toISOString()}'`;
  return isLong(value) ? `${value}L` : String(value);
}

/** The row as the official client takes it. */
export function toEntity({ PartitionKey, RowKey, ...columns }: { PartitionKey: string; RowKey: string }): TableEntity {
  const members = Object.entries(columns).map(([name, value]) => [name, isLong(value) ? BigInt(value) : value]);
  return { ...Object.fromEntries(members), partitionKey: PartitionKey, rowKey: RowKey };
}

/** The official client's names for what every row has. */
const ROW_MEMBERS = new Map([
  ['partitionKey', 'PartitionKey'],
  ['rowKey', 'RowKey'],
  ['timestamp', 'Timestamp'],
]);

/** The plain row, without the service's remarks. A query that names a column gets null from rows that lack it. */
export function fromEntity(entity: object) {
  const columns = Object.entries(entity).filter(
    ([name, value]) => value !== null && name !== 'etag' && !name.startsWith('odata.'),
  );
  return Object.fromEntries(columns.map(([name, value]) => [ROW_MEMBERS.get(name) ?? name, plain(value)]));
}

/** The official client hands out columns together with their types, and the keys without. */
function plain(column: string | Edm<EdmTypes>) {
  if (typeof column === 'string') return column;
  const { value, type } = column;
  if (type === 'Boolean') return String(value) === 'true';
  return ['Int32', 'Int64', 'Double'].includes(type) ? Number(value) : value;
}

/** Whether the stored row holds what was written. */
export function isStored(written: object, stored: object) {
  const columns = new Map<string, unknown>(Object.entries(stored));
  return Object.entries(written).every(([name, value]) => {
    const column = columns.get(name) ?? null;
    return value instanceof Date ? value.getTime() === Date.parse(String(column)) : (value ?? null) === column;
  });
}
