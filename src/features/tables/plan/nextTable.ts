import type { Point } from '../../../ui/imageViewer/ImageView';
import { middleOf, type Placed } from './boxes';

const DIRECTIONS: Record<string, Point> = {
  ArrowLeft: { x: -1, y: 0 },
  ArrowRight: { x: 1, y: 0 },
  ArrowUp: { x: 0, y: -1 },
  ArrowDown: { x: 0, y: 1 },
};
/** A table straight ahead is taken before one that is nearer, but this much less far to the side. */
const ASIDE = 2;

/** Which table an arrow key leads to: the nearest in its direction. */
export function nextTable<Table extends Placed>(tables: readonly Table[], from: Table, key: string): Table | undefined {
  const direction = DIRECTIONS[key];
  if (!direction) return undefined;
  const start = middleOf(from.box);
  const reachable = tables.flatMap((table) => {
    const { x, y } = middleOf(table.box);
    const [right, down] = [x - start.x, y - start.y];
    const ahead = right * direction.x + down * direction.y;
    const aside = Math.abs(right * direction.y) + Math.abs(down * direction.x);
    return ahead > 0 ? [{ table, distance: ahead + ASIDE * aside }] : [];
  });
  return reachable.sort((one, other) => one.distance - other.distance)[0]?.table;
}
