import type { RecordType } from '../records/record';

/** The list in a component's data, which is the list itself unless a member is named. */
export function listIn<Item>(data: unknown, member?: string): readonly Item[] {
  const list = member && data ? (data as Record<string, unknown>)[member] : data;
  if (list === null || list === undefined) return [];
  if (!Array.isArray(list)) throw new Error('Component data without a list');
  return list;
}

/** The text under which a list is stored: of each record only the declared members. */
export function toJson<Item extends object>(records: readonly Item[], type?: RecordType<Item>) {
  if (!type) return JSON.stringify(records);
  const stored = records.map((record) => {
    const members = type.members.filter((name) => name in record);
    return Object.fromEntries(members.map((name) => [name, record[name as keyof Item]]));
  });
  return JSON.stringify(stored);
}
