import { deleteDB, openDB } from 'idb';
import { expect, it } from 'vitest';
import { read, write } from './componentDatabase';

it('reads what the database refused, until the database takes a newer value', async () => {
  localStorage.clear();
  await deleteDB('componentDatas');
  // A database of a later version can't be opened.
  (await openDB('componentDatas', 2)).close();
  await write('cs-a', 'refused');
  expect(await read('cs-a')).toBe('refused');

  await deleteDB('componentDatas');
  await write('cs-a', 'taken');
  expect(await read('cs-a')).toBe('taken');
  expect(localStorage.getItem('cs-a')).toBeNull();
});
