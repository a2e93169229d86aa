/*
 * Checks how a table plan is laid out: cutting and shrinking texts, bringing outlines to their
 * place, labels, badges, the box around the whole plan and the way from table to table by arrow
 * key. Fixed measures replace real fonts and paths, so each expected number can be worked out by
 * hand. Most table cases start from one table of 80 × 40 at (100, 200) and change single fields of
 * it. Its middle is (140, 220) and its lower right corner (180, 240), from which the expected
 * places are counted.
 */
import { describe, expect, it } from 'vitest';
import type { TablePlanShape, TablePlanTable } from '../../../../data/records/tablePlan';
import { turned } from './boxes';
import { getShape } from './getShape';
import type { Measures } from './measures';
import { nextTable } from './nextTable';
import { placePlan } from './placePlan';
import { getTableAvailableBadge, isTableAvailableForAllGuests, type Party, placeTable } from './placeTable';
import { DEFAULT_FONT_SIZE, getWrappedText } from './texts';

/** Every letter is as wide as half its size, and every path is drawn 10 × 20 at (5, 5). */
const measures: Measures = {
  boxOfPath: () => ({ x: 5, y: 5, width: 10, height: 20 }),
  // At the default size of 14 a letter is 7 wide. Ascent and descent add up to 1, so a single line
  // is as high as its size.
  widthOf: (text, size) => (text.length * size) / 2,
  ascent: 0.75,
  descent: 0.25,
};
const LETTER = DEFAULT_FONT_SIZE / 2;
/**
 * Without guests no table counts as free for all, so a badge drawn for this party is blue or grey,
 * not green.
 */
const NOBODY: Party = { Guests: [], ChairAllocations: [] };

/**
 * Fields of the first argument replace single fields of the shape, while a Shape in the second
 * would replace it whole.
 */
const table = (Shape: TablePlanShape, more: Partial<TablePlanTable> = {}): TablePlanTable => ({
  TableId: 'a',
  Available: 3,
  Shape: { X: 100, Y: 200, Width: 80, Height: 40, ...Shape },
  ...more,
});

const corner = ({ x, y }: { x: number; y: number }) => [x, y];

it.each([
  ['  one  two three ', 8, ['one two', 'three']],
  ['incomparable table', 8, ['incomparable', 'table']],
  ['a table', 100, ['a table']],
  [' \n ', 8, []],
])('cuts %o into lines of %i letters', (text, letters, lines) => {
  // The 4 makes up for the margin of 2 on both sides, so exactly the given letters fit. With 8
  // letters 56 remain: "one two" takes 49, but "one two three" would take 91. "incomparable" takes
  // 84 and still gets a line of its own.
  expect(getWrappedText(text, letters * LETTER + 4, DEFAULT_FONT_SIZE, measures)).toEqual(lines);
});

it.each([
  [{ Width: 20, Height: 10 }, { width: 20, height: 10 }, 'translate(90 197.5) scale(2 0.5)'],
  [{ Width: 20, Height: 0 }, { width: 10, height: 20 }, 'translate(95 195) scale(1 1)'],
])('brings the outline of a shape of %o to its place', (size, drawn, transform) => {
  // The path begins at 5, and scaling moves that beginning too, so it is taken off again: 100 - 5
  // × 2 = 90 and 200 - 5 × 0.5 = 197.5. With a height of 0 the path keeps its own 10 × 20,
  // although a width is given.
  const outline = getShape({ X: 100, Y: 200, ...size }, measures);
  expect(outline.box).toEqual({ x: 100, y: 200, ...drawn });
  expect(outline.path.transform).toBe(transform);
});

describe('a table’s label', () => {
  // The rotation is always set, so whether the result is turned depends on the label alone.
  const labelOf = (Label: string | null, Text: string | null = null) =>
    placeTable(table({ Label, Rotation: 90 }, { Text }), NOBODY, measures);

  it('stands in the middle where it has room', () => {
    const { label } = labelOf('Linden');
    expect(label?.size).toBe(DEFAULT_FONT_SIZE);
    // Six letters are 42 wide, so the label begins at 140 - 21 = 119. Its top is 220 - 6 = 214,
    // because half the label height of 12 is taken off and not half the font size.
    expect(corner(label?.box ?? { x: 0, y: 0 })).toEqual([140 - 3 * LETTER, 214]);
  });

  // The smaller of two factors wins. "Magnolia 12" is 77 wide in a room of 76, which asks for
  // little, but the height of 12 asks for 12 / 14. The 21 letters of the other take 147, so there
  // the width decides.
  it.each([
    ['Magnolia 12', 12 / DEFAULT_FONT_SIZE], // no higher than 12
    ['Under the Oldest Palm', 76 / (21 * LETTER)],
  ])('is made smaller from the left: %s', (text, factor) => {
    const { label } = labelOf(text);
    expect(label?.size).toBeCloseTo(DEFAULT_FONT_SIZE * factor);
    expect(corner(label?.box ?? { x: 0, y: 0 })).toEqual([102, 214]);
  });

  // An empty label is still a label: it hides the table's text and lets the table turn. Only null
  // or undefined falls back to the text.
  it.each([
    [null, 'Seven', ['Seven'], true],
    ['', 'Seven', [''], true],
    [null, null, undefined, false],
  ])('is %o or else %o, and only with one is the table turned', (label, text, lines, isTurned) => {
    const placed = labelOf(label, text);
    expect(placed.label?.lines).toEqual(lines);
    expect(Boolean(placed.transform)).toBe(isTurned);
  });
});

describe('the badge', () => {
  const badge = (shape: TablePlanShape, Available = 3) =>
    getTableAvailableBadge(table(shape, { Available }), NOBODY, measures);

  // The badge is 22 wide and centred on its place, hence the 11. For round shapes it moves in by
  // √½ / 4 of a side: 80 gives 14.14 and 40 gives 7.07. A circle uses its width in both
  // directions.
  it.each([
    ['a corner', {}, [180 - 11, 240 - 11]],
    ['a circle', { Diameter: 80 }, [180 - 11 - 14.14, 240 - 11 - 14.14]],
    ['an ellipse', { ShapeType: 'EllipseShape' }, [180 - 11 - 14.14, 240 - 11 - 7.07]],
  ])('lies at the rim of %s', (_, shape, [x, y]) => {
    const { box } = badge(shape);
    expect(box.x).toBeCloseTo(x ?? 0, 1);
    expect(box.y).toBeCloseTo(y ?? 0, 1);
  });

  // From 10 on the number begins at 2 instead of 7 to make room for the second digit. A count
  // below zero is shown as 0 and looks like a full table.
  it.each([
    [9, 7, 1, '#157EFB'],
    [10, 2, 1, '#157EFB'],
    [0, 7, 0.4, '#A6A6A6'],
    [-1, 7, 0.4, '#A6A6A6'],
  ])('tells of %i seats', (available, left, opacity, fill) => {
    // The rest holds everything but the box and the number, so a further field on the badge would
    // fail this comparison.
    const { box, number, ...look } = badge({}, available);
    expect(number.box.x - box.x).toBe(left);
    expect(look).toEqual({ opacity, fill });
  });

  // Three digits are 21 wide, but only 22 - 2 = 20 is left beside the inset, so the number shrinks
  // to 22 - 2 × 2 = 18.
  it('has room for a hundred', () => expect(badge({}, 100).number.box.width).toBeCloseTo(18));

  const guests = ['Ida', 'Asger', 'Liv'].map((Id) => ({ Id }));
  const chairs = (...seated: string[]) => seated.map((GuestId) => ({ Id: GuestId, GuestId }));
  // Guests without a seat are counted against free seats: three guests less Ida need two. With
  // everybody seated none are needed, so 0 free seats suffice, whereas a party without guests gets
  // false however many are free.
  it.each<[string, Party, number, boolean]>([
    ['two without a seat and two free', { Guests: guests, ChairAllocations: chairs('Ida') }, 2, true],
    ['two without a seat and one free', { Guests: guests, ChairAllocations: chairs('Ida') }, 1, false],
    ['everybody seated, at a full table', { Guests: guests, ChairAllocations: chairs('Liv', 'Ida', 'Asger') }, 0, true],
    ['no guests', NOBODY, 8, false],
    ['no lists', {}, 8, false],
  ])('knows whether all can sit there: %s', (_, party, Available, answer) => {
    expect(isTableAvailableForAllGuests({ TableId: 'a', Available }, party)).toBe(answer);
  });
});

it('puts backgrounds first, and finds the box around it all', () => {
  const image = (X: number, IsBackground: boolean) => ({ IsBackground, Shape: { X, Y: 0, Width: 100, Height: 10 } });
  const plan = placePlan(
    { Images: [image(0, false), image(50, true)], Labels: [{ Shape: { Label: ' ' } }, {}] },
    NOBODY,
    measures,
  );
  expect(plan?.images.map(({ box }) => box.x)).toEqual([50, 0]);
  expect(plan?.labels).toEqual([]);
  // The images reach from 0 to 150 and are 10 high, and a rim of 8 is added on each side.
  expect(plan?.box).toEqual({ x: -8, y: -8, width: 166, height: 26 });
  expect(placePlan({ Tables: null }, NOBODY, measures)).toBeNull();
});

it('knows what a turned box takes up', () => {
  const { box, transform } = turned({ x: 0, y: 0, width: 40, height: 20 }, 90);
  expect(transform).toBe('rotate(90 20 10)');
  // The box turns about its middle (20, 10), so 40 × 20 becomes 20 × 40 from (10, -10). Rounding
  // removes what sine and cosine leave behind.
  expect([box.x, box.y, box.width, box.height].map(Math.round)).toEqual([10, -10, 20, 40]);
});

describe('the arrow keys', () => {
  const at = (name: string, x: number, y: number) => ({ name, box: { x, y, width: 10, height: 10 } });
  // The nearer table on the right wins although it lies 5 lower, while the far one is exactly
  // level.
  const tables = [at('middle', 50, 50), at('right', 90, 55), at('far right', 130, 50), at('below', 45, 120)];
  it.each([
    ['ArrowRight', 'right'],
    ['ArrowDown', 'below'],
    ['ArrowUp', undefined],
    ['Enter', undefined],
  ])('%s leads to %s', (key, name) => {
    const [middle] = tables;
    expect(middle && nextTable(tables, middle, key)?.name).toBe(name);
  });
});
