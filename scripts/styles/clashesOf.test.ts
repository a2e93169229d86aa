/*
 * Checks, case by case, how many clashes two small style sheets give under the app's real floors.
 * The paths matter as much as the styles: two come from different features, the third from a
 * shared subject that features may import and adapt.
 */
import { expect, it } from 'vitest';
import floors from '../../src/floors.json';
import type { Floor } from '../floors/faultsOf';
import { clashesOf } from './clashesOf';

const AGENDA = 'features/agenda/filter/Filter.css';
const LIBRARY = 'features/content/library/Filter.css';
const STAR = 'subjects/stars/look/Star.css';

// A row holds a title, two sheets with their paths, and the number of clashes. In the row with the
// brackets, the first selector names .agenda and #filter besides .fields, so it is confined; the
// second holds everywhere and reaches into it, which makes 1.
it.each([
  ['another feature’s class', AGENDA, '.fields { }', LIBRARY, '@media print { p, .fields:hover { } }', 1],
  ['what another feature sets apart', AGENDA, '.fields { }', LIBRARY, '.library .fields { }', 1],
  ['what both set apart', AGENDA, '.agenda .fields { }', LIBRARY, '.library .fields { }', 0],
  ['a parent in brackets', AGENDA, ':where(.agenda, #filter) .fields { }', LIBRARY, '.fields { }', 1],
  ['a class that only stands around', AGENDA, '.fields { }', LIBRARY, '.fields > .day { } .x:has(.fields) { }', 0],
  ['the same folder', AGENDA, '.fields { }', 'features/agenda/filter/Day.css', '.fields { }', 0],
  ['a shared piece, adapted', STAR, '.star { }', AGENDA, '.agenda > .star, .star.agenda { }', 0],
  ['a shared piece, changed for everybody', STAR, '.star { }', AGENDA, '.star { }', 1],
  ['a feature’s class in a shared piece', AGENDA, '.star { }', STAR, '.star.star--full, .row .star { }', 1],
  ['a role', AGENDA, '.button { }', LIBRARY, '/* } .x { */ .button { }', 0],
])('%s', (_, path, css, otherPath, otherCss, clashes) => {
  const sheets = [
    { path, css },
    { path: otherPath, css: otherCss },
  ];
  // The third argument makes .button a role in every row, which is why the last one gives 0.
  expect(clashesOf(floors as Floor[], sheets, '.button { }')).toHaveLength(clashes);
});
