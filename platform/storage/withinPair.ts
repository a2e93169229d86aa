import { membersOf } from '../../src/core/outsideData';
import { secretFor } from '../secrets';
import { ADD_AND_DELETE, READ_AND_WRITE, tableToken } from './sharedAccess';
import { plainParameters, ROW, refuse } from './withinPartition';

/**
 * Two attendees exchange something: each gets a row in the other's partition, which they may write and take back. The
 * cloud's own signatures can't open just that. So the platform signs this access itself, and puts a token of the
 * cloud's in its place when it is used.
 */
export const pairToken = (table: string, contactId: string) =>
  new URLSearchParams({ pairTable: table, pair: contactId, pairKey: keyFor(table, contactId) }).toString();

const keyFor = (table: string, contactId: string) => secretFor(`pairs of ${contactId} in ${table}`);

/** Answers the path to pass on in place of this one, or throws. */
export function withinPair(method: string, path: string, body: string): string {
  const [, resource = '', query = ''] = /^([^?]*)\??(.*)$/s.exec(path) ?? [];
  const parameters = plainParameters(query);
  const [table, contactId, key] = ['pairTable', 'pair', 'pairKey'].map((name) => parameters.get(name) ?? '');
  if (!table || !contactId) return path;
  if (key !== keyFor(table, contactId)) refuse();
  for (const name of ['pairTable', 'pair', 'pairKey']) parameters.delete(name);

  const [partition, row] = keysOf(decodeURIComponent(resource), body);
  const isOthers = partition !== undefined && partition !== contactId;
  const isExchange = row === contactId && (method === 'POST' || method === 'DELETE');
  if (isOthers && !isExchange) refuse();
  const token = isOthers ? tableToken(table, ADD_AND_DELETE) : tableToken(table, READ_AND_WRITE, contactId);
  return `${resource}?${parameters}&${token}`;
}

/** Of the row that a request is about, if it is about one. A new one stands in the body. */
function keysOf(resource: string, body: string) {
  const [, keys = ''] = /\((.+)\)$/s.exec(resource) ?? [];
  if (keys) return (ROW.exec(keys) ?? refuse()).slice(1, 3).map((key) => key.slice(1, -1).replaceAll("''", "'"));
  const { PartitionKey, RowKey } = membersOf(body && JSON.parse(body));
  return [PartitionKey, RowKey];
}
