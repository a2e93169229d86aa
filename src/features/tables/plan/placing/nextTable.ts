import type { Point } from '../../../../ui/imageViewer/ImageView';
import { middleOf, type Placed } from './boxes';

const DIRECTIONS: Record<string, Point> = {
  ArrowLeft: { x: -1, y: 0 },
  ArrowRight: { x: 1, y: 0 },
  ArrowUp: { x: 0, y: -1 },
  ArrowDown: { x: 0, y: 1 },
};

/** Which table an arrow key leads to: the nearest of those that lie rather in its direction than in another. */
export function nextTable<Table extends Placed>(tables: readonly Table[], from: Table, key: string): Table | undefined {
  const direction = DIRECTIONS[key];
  if (!direction) return undefined;
  const start = middleOf(from.box);
  const reachable = tables.flatMap((table) => {
    const { x, y } = middleOf(table.box);
    const [right, down] = [x - start.x, y - start.y];
    const ahead = right * direction.x + down * direction.y;
    const aside = Math.abs(right * direction.y + down * direction.x);
    return ahead > 0 && ahead >= aside ? [{ table, distance: ahead + aside }] : [];
  });
  return reachable.sort((one, other) => one.distance - other.distance)[0]?.table;
}
