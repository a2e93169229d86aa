/*
 * Builds one floor as strings of SVG and answers where a given table stands on it. The ground is a
 * single string whose later shapes paint over earlier ones, so lawn, walls, paving and palms must
 * keep their order. Tables are not part of it: `place` picks a spot by the table's index in the
 * hall and an outline by its number of seats. Walls, spots and ground share one set of
 * coordinates, so moving one means checking the others.
 */
import { box, dot, line, path } from '../../../event/pictures/drawing/svg';
import type { Floor } from './Floor';
import { block, longTable, ovalTable, roundTable, standingAt, words } from './furniture';
import { palm } from './greenery';

const WIDTH = 560;
const HEIGHT = 1060;
const MIDDLE = WIDTH / 2;
/**
 * The outer columns lie 152 either side of MIDDLE, which is 280.
 */
const COLUMNS = [128, MIDDLE, 432];
/** Two wings, and between them the dome. */
const WALLS = 'M46 64H514V372C548 432 548 628 514 688V990H46V688C12 628 12 432 46 372Z';

/** In the order of the tables. */
const SPOTS = [
  ...COLUMNS.map((x) => [x, 212]),
  ...COLUMNS.map((x) => [x, 360]),
  [122, 530],
  [434, 530],
  ...COLUMNS.map((x) => [x, 700]),
  [MIDDLE, 858],
];
/** Where a table's name would hide its chairs. */
const SHORT_NAMES = new Map([
  [3, 'Old Palm'],
  [7, 'Fountain'],
]);

const PALMS = [
  [72, 92, 1],
  [488, 92, 1],
  [80, 850, 0.9],
  [480, 850, 0.9],
  [72, 962, 1.1],
  [488, 962, 1.1],
];

/** The palm house of the botanical garden. */
export const GLASSHOUSE: Floor = {
  width: WIDTH,
  height: HEIGHT,
  ground:
    box(0, 0, WIDTH, HEIGHT, '#DDE9CF', 16) +
    path(WALLS, '#FBF6EC', 'stroke="#5E93A0" stroke-width="12" stroke-linejoin="round"') +
    line(WALLS, '#CFE4E2', 4) +
    box(MIDDLE - 50, 976, 100, HEIGHT - 976, '#F0E4CC') +
    dot(MIDDLE, 530, 78, '#F0E4CC') +
    dot(MIDDLE, 530, 62, '#CFE0BF') +
    dot(MIDDLE, 530, 48, '#D5C4A3') +
    dot(MIDDLE, 530, 43, '#9CCBD6') +
    dot(MIDDLE, 530, 28, '#B9DDE3') +
    dot(MIDDLE, 530, 7, '#FFFFFF') +
    PALMS.map(([x = 0, y = 0, scale = 1], index) => palm(x, y, scale, index * 11)).join(''),
  place({ number, seats }, position) {
    // There are twelve spots: position 6 gives 122, 530, beside the round basin, and a position
    // past 11 falls back to 0, 0.
    const [x = 0, y = 0] = SPOTS[position] ?? [];
    // Keyed by the table's number, not by its position.
    const Label = SHORT_NAMES.get(number) ?? null;
    return standingAt(x, y, tableFor(seats), { Fill: '#FFFFFF', Stroke: '#2C6B47', Label });
  },
  shapes: [
    standingAt(MIDDLE, 102, block(190, 46), { Fill: '#6B4268', Stroke: '#6B4268', Label: 'String quartet' }),
    standingAt(164, 962, block(100, 32), { Fill: '#A63F22', Stroke: '#A63F22', Label: 'Bar' }),
    standingAt(396, 962, block(100, 32), { Fill: '#F2C76E', Stroke: '#F2C76E', Label: 'Desserts' }),
  ],
  labels: [words('Entrance', MIDDLE, 1026, 18, '#17342C')],
};

function tableFor(seats: number) {
  // Eleven seats or more get a long table, nine or ten an oval; eight get a round one with 24 + 16
  // = 40, the oval's first measure.
  if (seats > 10) return longTable(seats, 46);
  return seats > 8 ? ovalTable(seats, 40, 52) : roundTable(seats, 24 + seats * 2);
}
