import { part, type RecordType } from '../records/record';

interface Place {
  /** The member of the data that is the list, if it isn't the list itself. */
  member?: string;
  record?: Pick<RecordType<unknown>, 'example'>;
}

/** The list in a component's data as it has just arrived. */
export function listIn<Item>(data: unknown, { member, record = { example: part } }: Place = {}): readonly Item[] {
  const list = member && data ? (data as Record<string, unknown>)[member] : data;
  if (list === null || list === undefined) return [];
  if (!Array.isArray(list)) throw new Error('Component data without a list');
  for (const item of list) fitMembers(item, record.example);
  return list;
}

/**
 * Gives each member the kind of its example: whoever looked for a text in a number would fail, and some platforms write the
 * name of a company that is called "42" as one. Ids stay as they are, to be compared with others.
 */
function fitMembers(sent: unknown, example: Readonly<Record<string, unknown>>) {
  if (!(sent instanceof Object)) return;
  const members = sent as Record<string, unknown>;
  for (const name in members) {
    const value = members[name];
    const kind = example[name];
    if (value === null) continue;
    if (Array.isArray(kind)) members[name] = fittedList(value, kind[0]);
    else if (typeof kind === 'string' && typeof value !== 'string' && !name.endsWith('Id')) {
      members[name] = typeof value === 'number' ? String(value) : '';
    }
  }
}

function fittedList(sent: unknown, example: Readonly<Record<string, unknown>>) {
  if (!Array.isArray(sent)) return null;
  for (const item of sent) fitMembers(item, example);
  return sent;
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
