/*
 * Turns the platform's data into boxes, outlines and texts in the plan's own units. Images,
 * tables, shapes and labels are placed each by their own function, and the boxes of all of them
 * together give the size of the drawing.
 */
import type { TablePlanData, TablePlanImage, TablePlanLabel, TablePlanShape } from '../../../../data/records/tablePlan';
import { around, boxOf, type Placed, turned } from './boxes';
import { getShape } from './getShape';
import type { Measures } from './measures';
import { type Party, placeTable } from './placeTable';
import { DEFAULT_FONT_SIZE, placeInside } from './texts';

export type PlacedPlan = NonNullable<ReturnType<typeof placePlan>>;

/** Room for lines that lie at the edge. */
const EDGE = 8;

/** Reckons where everything of a plan lies, before any of it is drawn. Null when there is nothing to draw. */
export function placePlan({ Images, Tables, Shapes, Labels }: TablePlanData, party: Party, measures: Measures) {
  const images = (Images ?? []).map(getImage);
  const tables = (Tables ?? []).map((table) => placeTable(table, party, measures));
  const shapes = (Shapes ?? []).map((shape) => placeShape(shape, measures));
  // Labels without a text to place are dropped, as flatMap leaves nothing of an empty array.
  const labels = (Labels ?? []).flatMap((label) => getLabel(label, measures) ?? []);
  const placed: Placed[] = [...images, ...tables, ...shapes, ...labels];
  // Without this, `around` would take the minimum of no numbers, which is Infinity.
  if (placed.length === 0) return null;
  const { x, y, width, height } = around(placed.map(({ box }) => box));
  // The edge is added on both sides: x 0 and width 400 become -8 and 416.
  return {
    box: { x: x - EDGE, y: y - EDGE, width: width + 2 * EDGE, height: height + 2 * EDGE },
    images: images.sort((one, other) => Number(other.isBackground) - Number(one.isBackground)),
    tables,
    shapes,
    labels,
  };
}

/**
 * Only true makes an image a background. Those are sorted to the front and so drawn beneath the
 * other images.
 */
const getImage = ({ IsBackground, ImageSourceBase64, Shape }: TablePlanImage) => ({
  box: boxOf(Shape ?? {}),
  isBackground: IsBackground === true,
  source: `data:image/png;base64,${ImageSourceBase64}`,
  opacity: Shape?.Opacity ?? 1,
});

function placeShape(shape: TablePlanShape, measures: Measures) {
  const outline = getShape(shape, measures);
  const label = placeInside(boxOf(shape), shape.Label, DEFAULT_FONT_SIZE, measures);
  // The box also holds a label that reaches beyond the outline, and both turn together about the
  // middle of that common box. Without a label the outline's own box is used twice, which changes
  // nothing.
  return { outline, label, ...turned(around([outline.box, label?.box ?? outline.box]), shape.Rotation) };
}

function getLabel({ FontSize, Shape }: TablePlanLabel, measures: Measures) {
  const text = placeInside(boxOf(Shape ?? {}), Shape?.Label, FontSize ?? DEFAULT_FONT_SIZE, measures);
  return text && { text, fill: Shape?.Fill ?? undefined, ...turned(text.box, Shape?.Rotation) };
}
