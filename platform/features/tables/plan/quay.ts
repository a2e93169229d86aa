/*
 * Draws a harbour between two quays and places long tables around it. The ground is layered from
 * paving to water to boats, since later SVG shapes cover earlier ones. `place` reads position and
 * rotation from the same row of SPOTS, so consecutive tables in the hall become neighbours along
 * the U.
 */
import { box, dot, line, path } from '../../../event/pictures/drawing/svg';
import type { Floor } from './Floor';
import { block, longTable, standingAt, words } from './furniture';

const WIDTH = 600;
const HEIGHT = 990;
/**
 * The water spans x from 160 to 440, which leaves the side tables at 90 and 510 on the paving.
 */
const WATER = { x: 160, width: 280, height: 770 };
const SIDE = [130, 310, 490, 670];

/** One long table: down one side of the harbour, along its end, and up the other side. */
const SPOTS = [
  ...SIDE.map((y) => [90, y, 90]),
  [210, 850, 0],
  [390, 850, 0],
  ...SIDE.toReversed().map((y) => [510, y, -90]),
];

/**
 * x and y mark the tip of the boat; the hull reaches 130 units down from there.
 */
const boat = (x: number, y: number, colour: string) =>
  path(
    `M${x} ${y}C${x + 34} ${y + 40} ${x + 30} ${y + 110} ${x + 22} ${y + 130}H${x - 22}C${x - 30} ${y + 110} ${x - 34} ${y + 40} ${x} ${y}Z`,
    colour,
  ) +
  box(x - 13, y + 52, 26, 50, '#FFF8EA', 5) +
  line(`M${x} ${y + 14}V${y + 44}`, '#FFF8EA', 3);

/**
 * The largest dot comes first, or it would hide the smaller ones.
 */
const fire = (x: number, y: number) => dot(x, y, 17, '#5A4034') + dot(x, y, 12, '#E5563A') + dot(x, y, 6, '#F2C76E');

export const QUAY: Floor = {
  width: WIDTH,
  height: HEIGHT,
  ground:
    box(0, 0, WIDTH, HEIGHT, '#EFE2C8', 16) +
    box(WATER.x - 8, 0, WATER.width + 16, WATER.height + 8, '#D5C4A3') +
    box(WATER.x, 0, WATER.width, WATER.height, '#9CCBD6') +
    [60, 210, 360, 510, 660]
      .map((y) => line(`M190 ${y}q20 -12 40 0t40 0M330 ${y + 70}q20 -12 40 0t40 0`, '#B9DDE3', 5))
      .join('') +
    boat(225, 110, '#A63F22') +
    boat(385, 330, '#17443A') +
    boat(215, 560, '#6B4268') +
    fire(60, 850) +
    fire(540, 850),
  place({ seats }, position) {
    // Position 3 stands at 90, 670 and position 6 opposite it at 510, 670, because the second side
    // runs upwards. Without a spot all three numbers are 0.
    const [x = 0, y = 0, Rotation = 0] = SPOTS[position] ?? [];
    return standingAt(x, y, longTable(seats, 46), { Fill: '#FFFFFF', Stroke: '#1F5F7A', Rotation });
  },
  shapes: [
    standingAt(WIDTH / 2, 945, block(220, 44), { Fill: '#8A5A00', Stroke: '#8A5A00', Label: 'Tent and blankets' }),
  ],
  labels: [words('Harbour', WIDTH / 2, 730, 20, '#17443A')],
};
