/*
 * Gives two instances the same name, as two windows would have, and checks that they share their
 * records without losing any.
 */
import { expect, it } from 'vitest';
import { KeptRecords } from './KeptRecords';

it('keeps records of several windows, until each is removed', () => {
  localStorage.clear();
  // This key lacks the number that follows the name in a record's key, so it is neither read nor
  // removed.
  localStorage.setItem('answer', 'not a record');
  const [one, other] = [new KeptRecords<{ text: string }>('answer'), new KeptRecords<{ text: string }>('answer')];
  const first = { text: 'first' };
  one.add(first);
  other.add({ text: 'second' });
  one.remove(first);
  expect(one.all()).toEqual([{ text: 'second' }]);
  // Reading also tells `one` the key of the record that `other` added, without which it couldn't
  // remove it.
  for (const record of one.all()) one.remove(record);
  expect(other.all()).toEqual([]);
  expect(localStorage.length).toBe(1);
});
