import type { TablePlanShape } from '../../../../data/records/tablePlan';
import type { Point, Size } from '../../../../ui/imageViewer/ImageView';

/** What something takes up in the drawing. */
export type Box = Point & Size;

/** Something in its place, and how it is turned there, as SVG writes it. */
export interface Placed {
  box: Box;
  transform?: string;
}

export const boxOf = ({ X, Y, Width, Height }: TablePlanShape): Box => ({
  x: X ?? 0,
  y: Y ?? 0,
  width: Width ?? 0,
  height: Height ?? 0,
});

export function around(boxes: Box[]): Box {
  const x = Math.min(...boxes.map((box) => box.x));
  const y = Math.min(...boxes.map((box) => box.y));
  const right = Math.max(...boxes.map((box) => box.x + box.width));
  const bottom = Math.max(...boxes.map((box) => box.y + box.height));
  return { x, y, width: right - x, height: bottom - y };
}

/** Turns something about its middle. Its box is then the one around it as it lies. */
export function turned(box: Box, degrees: number | null | undefined): Placed {
  if (!degrees) return { box };
  const middle = middleOf(box);
  const angle = (degrees * Math.PI) / 180;
  const [sine, cosine] = [Math.abs(Math.sin(angle)), Math.abs(Math.cos(angle))];
  const size = { width: box.width * cosine + box.height * sine, height: box.width * sine + box.height * cosine };
  return { transform: `rotate(${degrees} ${middle.x} ${middle.y})`, box: boxAround(middle, size) };
}

export const middleOf = ({ x, y, width, height }: Box): Point => ({ x: x + width / 2, y: y + height / 2 });

export const boxAround = ({ x, y }: Point, { width, height }: Size): Box => ({
  x: x - width / 2,
  y: y - height / 2,
  width,
  height,
});
