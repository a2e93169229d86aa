/*
 * Builds tables as SVG paths around the point 0 0 and sets them down in a room. Oval and long
 * tables place their chairs and let shapeOf write and measure them; a round table is an oval one
 * with equal radii. To put a piece somewhere, standingAt goes back from its middle by half the
 * width and height, so both must span the piece evenly.
 */
import type { TablePlanLabel, TablePlanShape } from '../../../../src/data/records/tablePlan';

/** Tables with their chairs, each drawn around its own middle. Numbers of seats are even. */

const CHAIR = 9;
/** From the edge of a table to the middle of its chairs. */
const REACH = 12;
const CHAIR_SPACE = 30;

interface Disc {
  x: number;
  y: number;
  across: number;
  down: number;
}

const chair = (x: number, y: number): Disc => ({ x, y, across: CHAIR, down: CHAIR });

export function roundTable(seats: number, radius: number): TablePlanShape {
  return { ...ovalTable(seats, radius, radius), ShapeType: 'EllipseShape', Diameter: 2 * radius };
}

export function ovalTable(seats: number, across: number, down: number): TablePlanShape {
  const chairs = Array.from({ length: seats }, (_, seat) => {
    // Starts with half a step: four seats stand at 45, 135, 225 and 315 degrees, so the chairs
    // mirror each other on both axes.
    const angle = (2 * Math.PI * (seat + 0.5)) / seats;
    return chair(Math.sin(angle) * (across + REACH), Math.cos(angle) * (down + REACH));
  });
  return { ...shapeOf([{ x: 0, y: 0, across, down }, ...chairs]), ShapeType: 'EllipseShape', Diameter: 0 };
}

/** Chairs stand along both sides. */
export function longTable(seats: number, depth: number): TablePlanShape {
  const length = (seats / 2) * CHAIR_SPACE;
  const chairs = Array.from({ length: seats }, (_, seat) => {
    const x = (Math.floor(seat / 2) + 0.5) * CHAIR_SPACE - length / 2;
    return chair(x, (seat % 2 ? 1 : -1) * (depth / 2 + REACH));
  });
  const board = `M${-length / 2} ${-depth / 2}h${length}v${depth}h${-length}Z`;
  // Width is the board's, because the outermost chairs end before it: at 84 against 90 for twelve
  // seats. Height comes from the chairs, which stand out on both sides.
  const { Geometry, Height } = shapeOf(chairs);
  return { Geometry: board + Geometry, Width: length, Height, ShapeType: 'RectangleShape', Diameter: 0 };
}

/**
 * Doubles the reach to the right and downwards, which is the full size only while the discs mirror
 * each other around the middle; hence the even numbers of seats.
 */
function shapeOf(discs: Disc[]): TablePlanShape {
  return {
    Geometry: discs.map(write).join(''),
    Width: 2 * Math.max(...discs.map(({ x, across }) => x + across)),
    Height: 2 * Math.max(...discs.map(({ y, down }) => y + down)),
  };
}

const write = ({ x, y, across, down }: Disc) =>
  `M${(x - across).toFixed(1)} ${y.toFixed(1)}a${across} ${down} 0 1 0 ${2 * across} 0a${across} ${down} 0 1 0 ${-2 * across} 0Z`;

/** Puts the middle of a piece there. */
export const standingAt = (x: number, y: number, piece: TablePlanShape, look: TablePlanShape = {}): TablePlanShape => ({
  X: x - (piece.Width ?? 0) / 2,
  Y: y - (piece.Height ?? 0) / 2,
  Rotation: 0,
  Opacity: 1,
  StrokeWidth: 2,
  ...piece,
  ...look,
});

/**
 * Drawn from the top left corner on a square of 100 by 100, whatever Width and Height say.
 */
export const block = (Width: number, Height: number): TablePlanShape => ({
  Geometry: 'M0 3Q0 0 3 0H97Q100 0 100 3V97Q100 100 97 100H3Q0 100 0 97Z',
  Width,
  Height,
});

/** A text that stands by itself, with its middle there. */
export const words = (Label: string, x: number, y: number, FontSize: number, Fill: string) =>
  ({
    FontSize,
    Shape: { X: x - 200, Y: y - 20, Width: 400, Height: 40, Label, Fill },
  }) satisfies TablePlanLabel;
