/*
 * Checks joinTexts against a table of own, stored and seen texts with the result expected from
 * them.
 */
import { expect, it } from 'vitest';
import { joinTexts } from './joinTexts';

// Where both added a line, Ash alone is in neither the own nor the seen text, so it follows after
// a blank line.
it.each([
  ['nobody else wrote', 'Lime\nOak!', 'Lime\nOak', ['Lime\nOak'], 'Lime\nOak!'],
  ['the note was emptied', '', 'Lime', ['Lime'], ''],
  ['an earlier save arrived unanswered', 'Lime tree', 'Lime tr', ['', 'Lime tr'], 'Lime tree'],
  ['both added a line', 'Lime\nOak\n', 'Lime\n\nAsh', ['Lime'], 'Lime\nOak\n\nAsh'],
  ['both began the note', 'Oak', 'Ash\nElm', [''], 'Oak\n\nAsh\nElm'],
  ['one emptied what the other added to', '', 'Lime\nAsh', ['Lime'], 'Ash'],
  ['a joined text is written again', 'Oak', 'Oak\n\nAsh', [''], 'Oak\n\nAsh'],
])('when %s', (_case, own, stored, seen, expected) => {
  expect(joinTexts(own, stored, seen)).toBe(expected);
});
