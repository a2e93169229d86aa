/*
 * Checks that `fromEntity` drops null columns and the etag, renames the keys and unwraps a typed
 * value.
 */
import { expect, it } from 'vitest';
import { fromEntity } from './values';

it('a row that lacks a column which the query names has none', () => {
  const IsHost = { value: 'true', type: 'Boolean' };
  const read = { etag: 'W/"1"', partitionKey: 'a', rowKey: 'b', IsHost, Started: null };
  expect(fromEntity(read)).toEqual({ PartitionKey: 'a', RowKey: 'b', IsHost: true });
});
