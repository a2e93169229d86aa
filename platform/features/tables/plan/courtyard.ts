/*
 * Lays out a courtyard with four cafés stacked from top to bottom, each a coloured ground with its
 * name and twenty tables. The size of the floor follows from the constants, so more space or
 * another café makes it grow. A table's position in the hall alone decides its café and its spot
 * there; the table itself is ignored.
 */
import { box } from '../../../event/pictures/drawing/svg';
import type { Floor } from './Floor';
import { block, roundTable, standingAt, words } from './furniture';
import { crown } from './greenery';

/** Each café has three rows, the second of which stands in the gaps of the others. */
const ROW = 7;
const CAFE_TABLES = 3 * ROW - 1;
const SPACE = { x: 86, y: 80 };
const CAFE_HEIGHT = 3 * SPACE.y + 66;
const WIDTH = ROW * SPACE.x + 72;
const TOP = 92;

const CAFES = [
  { name: 'Café Kastanje', ground: '#FBE9E0', Fill: '#F8DDD0', Stroke: '#A63F22' },
  { name: 'The Second Cup', ground: '#FCF1D6', Fill: '#FBE8BF', Stroke: '#8A5A00' },
  { name: 'Havre & Honning', ground: '#E9F3E4', Fill: '#D9EBD3', Stroke: '#2C6B47' },
  { name: 'Bar Blu', ground: '#E4F0F3', Fill: '#D3E7EC', Stroke: '#1F5F7A' },
];
const HEIGHT = TOP + CAFES.length * CAFE_HEIGHT + 30;

/** The courtyard of the venue, with the tables of four cafés. */
export const COURTYARD: Floor = {
  width: WIDTH,
  height: HEIGHT,
  ground:
    box(0, 0, WIDTH, HEIGHT, '#E8DCC2', 16) +
    CAFES.map(({ ground }, cafe) => box(20, topOf(cafe), WIDTH - 40, CAFE_HEIGHT - 14, ground, 12)).join('') +
    [60, 130, WIDTH - 130, WIDTH - 60].map((x, tree) => crown(x, 44, tree % 3 ? 24 : 30)).join(''),
  // Position 45 gives spot 5 in the café with index 2. From position 80 on no café is left, and
  // Fill and Stroke are undefined.
  place(_, position) {
    const { x, y } = spotOf(position % CAFE_TABLES);
    const cafe = Math.floor(position / CAFE_TABLES);
    const { Fill, Stroke } = CAFES[cafe] ?? {};
    return standingAt(x, topOf(cafe) + y, roundTable(4, 22), { Fill, Stroke });
  },
  shapes: [standingAt(WIDTH / 2, 46, block(170, 40), { Fill: '#17443A', Stroke: '#17443A', Label: 'Coffee and buns' })],
  labels: CAFES.map(({ name, Stroke }, cafe) => words(name, WIDTH / 2, topOf(cafe) + 24, 20, Stroke)),
};

function topOf(cafe: number) {
  return TOP + cafe * CAFE_HEIGHT;
}

/**
 * Tables are counted in pairs of rows, 7 and 6. Table 9 is third in the row behind: column 2.5,
 * row 1, so x = 36 + 3 * 86 = 294 and y = 78 + 80 = 158.
 */
function spotOf(table: number) {
  const pair = 2 * ROW - 1; // a full row and the one behind it
  const place = table % pair;
  const isBehind = place >= ROW;
  const column = isBehind ? place - ROW + 0.5 : place;
  const row = 2 * Math.floor(table / pair) + Number(isBehind);
  return { x: 36 + (column + 0.5) * SPACE.x, y: 78 + row * SPACE.y };
}
