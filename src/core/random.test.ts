/*
 * Checks a thousand ids for duplicates and for the lowercase hexadecimal form 8-4-4-4-12.
 */
import { expect, it } from 'vitest';
import { guid } from './random';

it('makes ids of the form that the platform uses, each once', () => {
  const ids = Array.from({ length: 1000 }, guid);
  expect(new Set(ids).size).toBe(ids.length);
  for (const id of ids) expect(id).toMatch(/^[\da-f]{8}-([\da-f]{4}-){3}[\da-f]{12}$/);
});
