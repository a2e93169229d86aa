import { part, type RecordType, texts } from '../records/record';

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
  for (const item of list) if (item instanceof Object) fitMembers(item, record.example);
  return list;
}

/**
 * Gives each member the kind of its example: whoever looked for a text in a number would fail, and some platforms write the
 * name of a company that is called "42" as one. Ids stay as they are, to be compared with others.
 */
export function fitMembers(sent: object, example: Readonly<Record<string, unknown>> = part) {
  const members = sent as Record<string, unknown>;
  for (const name in members) {
    const value = members[name];
    const kind = example[name];
    if (value === null) continue;
    if (typeof kind === 'string') {
      if (typeof value !== 'string' && !name.endsWith('Id')) members[name] = textFrom(value);
    } else if (kind === texts) {
      members[name] = name.endsWith('Ids') ? [value].flat() : [value].flat().map(textFrom);
    } else if (Array.isArray(value)) {
      for (const item of value) if (item instanceof Object) fitMembers(item);
    } else if (Array.isArray(kind)) {
      members[name] = null;
    } else if (typeof value === 'object') {
      fitMembers(value);
    }
  }
}

function textFrom(value: unknown) {
  if (typeof value === 'number') return String(value);
  return typeof value === 'string' ? value : '';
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
