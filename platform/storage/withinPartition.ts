import { Refusal } from '../webServer';

/**
 * The cloud's tables keep a token to the partition, or the row, that it was signed for. The emulator checks that signature, and
 * then opens the whole table. Answers the path to pass on in place of this one, or throws.
 */
export function withinPartition(method: string, path: string, body: string): string {
  const [, resource = '', query = ''] = /^([^?]*)\??(.*)$/s.exec(path) ?? [];
  const parameters = plainParameters(query);
  const partition = parameters.get('spk');
  if (partition === null) return path;

  const own = quoted(partition);
  const row = parameters.get('srk');
  const [, keys = ''] = /^\/\w+\/[A-Za-z\d]+(?:\((.*)\))?$/s.exec(decodeURIComponent(resource)) ?? refuse();
  if (keys && ROW.exec(keys)?.[1] !== own) refuse();
  if (body && (JSON.parse(body).PartitionKey ?? partition) !== partition) refuse();
  if (row && keys && ROW.exec(keys)?.[2] !== quoted(row)) refuse();
  if (row && body && (JSON.parse(body).RowKey ?? row) !== row) refuse();
  if (keys || method !== 'GET') return path;

  const asked = parameters.get('$filter');
  if (asked && !isSelfContained(asked)) refuse();
  parameters.delete('$filter');
  const filter = `PartitionKey eq ${own}${row ? ` and RowKey eq ${quoted(row)}` : ''}${asked ? ` and (${asked})` : ''}`;
  return `${resource}?$filter=${encodeURIComponent(filter)}&${parameters}`;
}

/** Partition and row, each in its quotes. */
export const ROW = /^PartitionKey=('(?:[^']|'')*'), ?RowKey=('(?:[^']|'')*')$/s;
const QUOTED = /(?<=^|[ (]|[ (](?:datetime|guid))'(?:[^']|'')*'(?=$|[ )])/g;

const quoted = (key: string) => `'${key.replaceAll("'", "''")}'`;

export function refuse(): never {
  throw new Refusal(403, 'The token does not open this partition.');
}

/** The emulator would also read "spk[]" as "spk". */
export function plainParameters(query: string) {
  const parameters = new URLSearchParams(query);
  const names = [...parameters.keys()];
  if (new Set(names).size < names.length || names.some((name) => !/^\$?[\w-]+$/.test(name))) refuse();
  return parameters;
}

/** It can't close the bracket that it is put in. */
function isSelfContained(filter: string) {
  let depth = 0;
  for (const sign of filter.replace(QUOTED, '')) {
    if (sign === '(') depth += 1;
    if (sign === ')') depth -= 1;
    if (depth < 0 || sign === "'" || sign === '"') return false;
  }
  return depth === 0;
}
