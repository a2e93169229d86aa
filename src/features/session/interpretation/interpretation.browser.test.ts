/*
 * Covers the order of the languages and the merging of captions, both as plain functions without a
 * session.
 */
import { expect, test } from 'vitest';
import { withBatch } from './Captions';
import { getOrderedTranslations } from './TranslationHelper';

test.each([
  [null, 'AZB'],
  ['B', 'BAZ'],
  ['gone', 'AZB'],
])('with %s chosen the languages stand as %s', (chosen, order) => {
  // Z and A share the order 1, so their names decide, and B with 2 comes last unless it is chosen.
  const channels = Object.entries({ B: 2, Z: 1, A: 1 }).map(([id, Order]) => ({
    LanguageId: id,
    DisplayName: id,
    Order,
  }));
  const names = getOrderedTranslations(channels, chosen).map(({ DisplayName }) => DisplayName);
  expect(names.join('')).toBe(order);
});

const line = (id: string | number, at = 1) => ({ id: String(id), text: '', at });

test('a caption that is corrected moves to the end, and one that is read twice changes nothing', () => {
  const lines = [line('a'), line('b')];
  expect(withBatch(lines, [line('a', 2)])).toEqual([line('b'), line('a', 2)]);
  // `toBe` asks for the very same array, which leaves a signal that holds it unchanged.
  expect(withBatch(lines, [line('b')])).toBe(lines);
});

test('the 101st caption drops the first ten', () => {
  const hundred = Array.from({ length: 100 }, (_, id) => line(id));
  expect(withBatch(hundred, [line(100)])).toEqual([...hundred.slice(10), line(100)]);
});
