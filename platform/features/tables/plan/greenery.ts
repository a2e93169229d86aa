/*
 * Draws plants from above as strings of SVG, where later shapes cover earlier ones. The palm fans
 * a single leaf outline around its own origin before `at` receives the position and scale, while
 * the tree spreads overlapping dots by sine and cosine.
 */
import { at, dot, path } from '../../../event/pictures/drawing/svg';

/**
 * It starts at 0, 0, the point that `rotate` turns around, so the leaves meet at the trunk.
 */
const LEAF = 'M0 0C10 -9 30 -11 46 0C30 6 10 6 0 0Z';

/** A palm as a bird sees it. */
export function palm(x: number, y: number, scale: number, turn = 0) {
  const crown = (leaves: number, colour: string, first: number) =>
    Array.from({ length: leaves }, (_, leaf) =>
      path(LEAF, colour, `transform="rotate(${first + (leaf * 360) / leaves})"`),
    ).join('');
  // With a turn of 11, the lower crown starts at 11 degrees and the upper at 29.
  return at(x, y, scale, crown(9, '#4F8A5B', turn) + crown(7, '#7FA650', turn + 18) + dot(0, 0, 5, '#5A4034'));
}

/** The crown of a tree, from above. */
export const crown = (x: number, y: number, radius: number) =>
  dot(x + radius * 0.12, y + radius * 0.16, radius, 'rgb(23 52 44 / .12)') +
  [0, 72, 144, 216, 288]
    .map((angle) => {
      const [right, down] = [Math.cos((angle * Math.PI) / 180), Math.sin((angle * Math.PI) / 180)];
      return dot(x + right * radius * 0.42, y + down * radius * 0.42, radius * 0.6, '#7FA650');
    })
    .join('') +
  dot(x - radius * 0.15, y - radius * 0.2, radius * 0.5, '#94B968');
