import type { Point } from '../../../../ui/imageViewer/ImageView';
import { type Box, boxAround, middleOf } from './boxes';
import type { Measures } from './measures';

/** Kept free on both sides of a text inside a shape. */
export const MARGIN = 2;
/** A label that is too wide for its table becomes no higher than this. */
export const DEFAULT_TEXT_HEIGHT = 12;
export const DEFAULT_FONT_SIZE = 14;
/** In sizes of the text. */
export const LINE_SPACING = 1.2;

export interface PlacedText {
  lines: string[];
  size: number;
  /** Where the first letter stands. */
  start: Point;
  box: Box;
}

export function placeText(corner: Point, lines: string[], size: number, measures: Measures): PlacedText {
  const { ascent, descent, widthOf } = measures;
  const width = Math.max(...lines.map((line) => widthOf(line, size)));
  const height = (ascent + descent + (lines.length - 1) * LINE_SPACING) * size;
  const { x, y } = corner;
  return { lines, size, start: { x, y: y + ascent * size }, box: { x, y, width, height } };
}

/** Puts a text into the middle of a room, in lines. Null when there is nothing to read. */
export function placeInside(room: Box, text: string | null | undefined, size: number, measures: Measures) {
  const lines = getWrappedText(text ?? '', room.width, size, measures);
  if (lines.length === 0) return null;
  const { box } = placeText(room, lines, size, measures);
  return placeText(boxAround(middleOf(room), box), lines, size, measures);
}

/** Cuts a text into lines that fit the width. A word that is too wide for any has one of its own. */
export function getWrappedText(text: string, width: number, size: number, { widthOf }: Measures) {
  const lines: string[] = [];
  for (const word of text.split(/\s+/).filter(Boolean)) {
    const longer = `${lines.at(-1)} ${word}`;
    if (lines.length > 0 && widthOf(longer, size) <= width - 2 * MARGIN) lines[lines.length - 1] = longer;
    else lines.push(word);
  }
  return lines;
}

/** Makes a text as small as the width and the height of labels ask for. Its corner stays where it is. */
export function fitText({ lines, size, box }: PlacedText, width: number, measures: Measures) {
  const factor = Math.min(width / box.width, DEFAULT_TEXT_HEIGHT / box.height);
  return placeText(box, lines, size * factor, measures);
}
