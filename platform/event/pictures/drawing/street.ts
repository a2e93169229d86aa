/*
 * Lines up houses from a fixed set and puts a tree at the right edge of each. `street` goes round
 * the set with a remainder, so it can start anywhere and run past the end; seven houses from any
 * start are `STREET_LENGTH`, 398 units, long.
 */
import { type House, house, poplar, tree } from './scenery';

const HOUSES: House[] = [
  { width: 60, storeys: 4, colour: '#D9774F', roof: 'pitched' },
  { width: 52, storeys: 3, colour: '#E5B04E', roof: 'stepped' },
  { width: 70, storeys: 4, colour: '#5E93A0', roof: 'mansard' },
  { width: 50, storeys: 3, colour: '#F0E4CC', roof: 'pitched' },
  { width: 62, storeys: 4, colour: '#A64B3C', roof: 'flat' },
  { width: 56, storeys: 3, colour: '#8FB08A', roof: 'mansard' },
  { width: 48, storeys: 4, colour: '#E8A08A', roof: 'stepped' },
];

/** After this much street the houses begin again. */
export const STREET_LENGTH = HOUSES.reduce((length, { width }) => length + width, 0);

/** Town houses with trees before them; `first` is the house that it begins with. */
export function street(houses: number, first = 0): string {
  let row = '';
  // Kept apart and appended last, or the next house would cover half of each tree.
  let trees = '';
  let x = 0;
  for (let index = first; index < first + houses; index += 1) {
    const next = HOUSES[index % HOUSES.length] as House;
    row += house(x, next);
    x += next.width;
    trees += treeBefore(index % HOUSES.length, x);
  }
  return row + trees;
}

/**
 * Positions 2 and 5 get a poplar, 1 and 3 the larger round tree, 0, 4 and 6 the smaller.
 */
function treeBefore(position: number, x: number) {
  if (position % 3 === 2) return poplar(x, 26, '#2F6B55');
  return position % 2 ? tree(x, 29, '#7FA650') : tree(x, 24, '#4F8A5B');
}
