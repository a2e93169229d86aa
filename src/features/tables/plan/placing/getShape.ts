import type { TablePlanShape } from '../../../../data/records/tablePlan';
import { boxOf } from './boxes';
import type { Measures } from './measures';

/** Of full tables. */
export const FAINT = 0.4;

export type Outline = ReturnType<typeof getShape>;

/** Brings an outline, which may be drawn anywhere and in any size, to its place. */
export function getShape(shape: TablePlanShape, measures: Measures, full = false) {
  const { Geometry, Fill, Stroke, StrokeWidth, Opacity } = shape;
  const drawn = measures.boxOfPath(Geometry ?? '');
  const wanted = boxOf(shape);
  const box = wanted.width > 0 && wanted.height > 0 ? wanted : { ...wanted, width: drawn.width, height: drawn.height };
  const [across, down] = [growth(drawn.width, box.width), growth(drawn.height, box.height)];
  return {
    box,
    path: {
      d: Geometry ?? '',
      transform: `translate(${box.x - drawn.x * across} ${box.y - drawn.y * down}) scale(${across} ${down})`,
      fill: Fill ?? 'none',
      stroke: Stroke ?? 'none',
      'stroke-width': StrokeWidth ?? 0,
      opacity: full ? FAINT : (Opacity ?? 1),
    },
  };
}

/** A straight line has no height to grow from. */
const growth = (from: number, to: number) => (from > 0 ? to / from : 1);
