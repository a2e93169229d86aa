/*
 * Checks the place in a queue that `me` gets from dated rows, including a tie and a missing own
 * row.
 */
import { expect, it } from 'vitest';
import { positionInQueue } from './positionInQueue';

/**
 * `second` must stay a single digit, because a zero stands before it.
 */
const at = (second: number, RowKey: string) => ({
  PartitionKey: 'desk',
  RowKey,
  Timestamp: `2030-05-14T10:00:0${second}.123Z`,
});

it.each([
  ['the first', [at(1, 'me'), at(2, 'Mateo')], 1],
  ['behind one, and beside one who came at the same moment', [at(1, 'Mateo'), at(2, 'Greta'), at(2, 'me')], 2],
  ['not there yet', [at(1, 'Mateo'), at(2, 'Greta')], 1],
])('%s', (_, rows, position) => {
  expect(positionInQueue(rows, 'me')).toBe(position);
});
