/*
 * Runs the cache on the browser's own storage: first with a database that refuses to open, then
 * with module instances as windows, which share stored rows but each keep their own `endedBefore`.
 */
import { deleteDB, openDB } from 'idb';
import { expect, it } from 'vitest';
import { clear, read, write } from './componentDatabase';

it('reads what the database refused, until the database takes a newer value', async () => {
  localStorage.clear();
  await deleteDB('componentDatas');
  // A database of a later version can't be opened.
  (await openDB('componentDatas', 2)).close();
  await write('cs-a', 'refused');
  expect(await read('cs-a')).toBe('refused');

  // The next write first meets the failed opening kept in `connection`, then succeeds on a second
  // one.
  await deleteDB('componentDatas');
  await write('cs-a', 'taken');
  expect(await read('cs-a')).toBe('taken');
  expect(localStorage.getItem('cs-a')).toBeNull();
});

/** With a module of its own. */
const openWindow = (name: string): Promise<typeof import('./componentDatabase')> =>
  import(/* @vite-ignore */ `./componentDatabase.ts?${name}`);

it('keeps nothing more of a session that another window has ended', async () => {
  await write('cs-a', 'theirs');
  const otherWindow = await openWindow('other');
  // This read makes the other window note the mark before the wipe; looking only afterwards, it
  // would accept the new mark and write.
  expect(await otherWindow.read('cs-a')).toBe('theirs');
  await clear({ endsSession: true });
  await otherWindow.write('cs-a', 'theirs');
  expect(await read('cs-a')).toBe('');

  await write('cs-a', 'ours');
  const startedAnew = await openWindow('startedAnew');
  await startedAnew.write('cs-b', 'ours');
  expect([await read('cs-a'), await read('cs-b')]).toEqual(['ours', 'ours']);
});
