/*
 * Draws a text of one or more lines in SVG, and finds an ink that can be read on a given shape.
 */
import { readableOn } from '../../../core/theme/contrast';
import type { Outline } from './placing/getShape';
import { LINE_SPACING, type PlacedText } from './placing/texts';

interface Props {
  text: PlacedText;
  fill?: string;
  transform?: string;
}

/**
 * Further lines start again at start.x and go down by size times LINE_SPACING; the first goes down
 * by 0.
 */
export const PlanText = ({ text: { lines, size, start }, fill, transform }: Props) => (
  <text {...start} font-size={size} fill={fill} transform={transform}>
    {lines.length === 1
      ? lines
      : lines.map((line, index) => (
          <tspan key={line} x={start.x} dy={index && size * LINE_SPACING}>
            {line}
          </tspan>
        ))}
  </text>
);

/** The ink for a text on this shape, where the usual one couldn't be read. */
export function inkOn({ path: { fill, opacity } }: Outline) {
  // A see-through fill is reckoned as mixed with white: pink at 0.3 becomes 30% pink.
  const ground = opacity < 1 ? `color-mix(in srgb, ${fill} ${opacity * 100}%, white)` : fill;
  return readableOn(ground, null);
}
