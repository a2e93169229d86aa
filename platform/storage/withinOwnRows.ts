import { membersOf } from '../../src/core/outsideData';
import { secretFor } from '../secrets';
import { READ, tableToken } from './sharedAccess';
import { plainParameters, ROW, refuse } from './withinPartition';

/**
 * Everybody reads the whole table, as where people wait in one queue, and writes only rows that are called like them.
 * The cloud's own signatures can't tell the two apart. So the platform signs this access itself, and puts a token of the
 * cloud's in its place when it is used.
 */
export const ownRowsToken = (table: string, contactId: string) =>
  new URLSearchParams({ rowsIn: table, rowsOf: contactId, rowsKey: keyFor(table, contactId) }).toString();

const keyFor = (table: string, contactId: string) => secretFor(`rows of ${contactId} in ${table}`);

/** Answers the path to pass on in place of this one, or throws. */
export function withinOwnRows(method: string, path: string, body: string): string {
  const [, resource = '', query = ''] = /^([^?]*)\??(.*)$/s.exec(path) ?? [];
  const parameters = plainParameters(query);
  const [table, contactId, key] = ['rowsIn', 'rowsOf', 'rowsKey'].map((name) => parameters.get(name) ?? '');
  if (!table || !contactId) return path;
  if (key !== keyFor(table, contactId)) refuse();
  for (const name of ['rowsIn', 'rowsOf', 'rowsKey']) parameters.delete(name);
  if (method === 'GET') return `${resource}?${parameters}&${tableToken(table, READ)}`;

  const named = rowsNamed(decodeURIComponent(resource), body);
  if (named.length === 0 || named.some((row) => row !== contactId)) refuse();
  return `${resource}?${parameters}&${tableToken(table, 'au')}`;
}

/** In the path, in the body or in both. */
function rowsNamed(resource: string, body: string) {
  const [, keys = ''] = /\((.+)\)$/s.exec(resource) ?? [];
  const inPath = keys && (ROW.exec(keys) ?? refuse())[2]?.slice(1, -1).replaceAll("''", "'");
  const { RowKey } = membersOf(body && JSON.parse(body));
  return [inPath, RowKey].filter((row) => row !== undefined && row !== '');
}
