/*
 * Checks with plain numbers how many icons fit on a page and how they are dealt.
 */
import { expect, it } from 'vitest';
import { dealOntoPages, iconsPerPage } from './iconsPerPage';

/**
 * Rows of 4, 4 and 3 icons that end at 110, 220 and 330 pixels.
 */
const rowsOfFour = Array.from({ length: 11 }, (_, index) => ({ top: 10 + 110 * Math.floor(index / 4), height: 100 }));

it.each([
  [400, 11, [11]],
  [300, 8, [8, 3]],
  [120, 4, [4, 4, 3]],
  [110, 0, []], // a row that ends at the edge doesn't fit
])('a page %i pixels high takes %i of 11 icons', (height, perPage, pages) => {
  expect(iconsPerPage(rowsOfFour, height)).toBe(perPage);
  // Dealing by 0 would never end, so that case stops at the count.
  if (perPage) expect(dealOntoPages(rowsOfFour, perPage).map(({ length }) => length)).toEqual(pages);
});
