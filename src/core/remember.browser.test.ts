/*
 * Checks in real local storage that damaged notes, non-lists and null items leave recallList with
 * an empty list.
 */
import { expect, it } from 'vitest';
import { recallList } from './remember';

it.each([
  ['["a"]', ['a']],
  ['[null]', []],
  ['["a"', []],
  ['{}', []],
])('reads a list noted as %s', (note, list) => {
  localStorage.setItem('noted', note);
  expect(recallList('noted')).toEqual(list);
});
