/*
 * Holds shorten to a limit of 40, of which the three dots take 3, so that a cut comes at index 37
 * or before.
 */
import { describe, expect, it } from 'vitest';
import { shorten } from './shorten';

describe('a long text', () => {
  const words = 'The quick brown fox jumps over the'; // 34 characters
  // A stop counts from index 25 on (40 - 15). The space at 34 is taken; the one at 9 is too early,
  // so that text is cut at 37.
  it.each([
    ['fits', 'x'.repeat(40), 'x'.repeat(40)],
    ['ends after a word', `${words} lazy, sleepy dog`, `${words}...`],
    ['ends within a word that is too long', 'x'.repeat(41), `${'x'.repeat(37)}...`],
    ['ends within a word rather than early', `Too short ${'x'.repeat(40)}`, `Too short ${'x'.repeat(27)}...`],
  ])('%s', (_, text, shown) => {
    expect(shorten(text, 40)).toBe(shown);
  });
});
