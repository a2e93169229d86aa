export interface Sight {
  startIndex: number;
  endIndex: number;
}

/**
 * The numbers of lines in the order in which they are worth drawing: those in sight, those that come next, the rest. A
 * list that moves faster than the device draws begins where lines enter, because those stay in sight the longest.
 */
export function byUrgency(lines: number[], { startIndex, endIndex }: Sight, moves: 'forward' | 'backward' | null) {
  const above = lines.filter((index) => index < startIndex).reverse();
  const inSight = lines.filter((index) => index >= startIndex && index <= endIndex);
  const below = lines.filter((index) => index > endIndex);
  if (moves === 'backward') return [...inSight, ...above, ...below];
  return [...(moves ? inSight.reverse() : inSight), ...below, ...above];
}
