import type { TablePlanData } from '../../../../data/records/tablePlan';
import type { Box } from './boxes';

/** What only a browser knows. Everything else about a plan is reckoned from it. */
export interface Measures {
  /** What an outline takes up by its own path. */
  boxOfPath(geometry: string): Box;
  widthOf(text: string, size: number): number;
  /** How far letters reach above and below the line on which they stand, in sizes of the text. */
  ascent: number;
  descent: number;
}

const SVG = 'http://www.w3.org/2000/svg';
const FONT_SIZE = 100;
const NOWHERE: Box = { x: 0, y: 0, width: 0, height: 0 };

/** Measures all outlines at once, since each look at a changed page has the browser lay it out anew. */
export function takeMeasures(
  { Tables, Shapes }: TablePlanData,
  { fontFamily, fontWeight }: CSSStyleDeclaration,
): Measures {
  const shapes = [...(Tables ?? []).map(({ Shape }) => Shape), ...(Shapes ?? [])];
  const boxes = measurePaths(new Set(shapes.map((shape) => shape?.Geometry ?? '')));
  const pen = document.createElement('canvas').getContext('2d');
  if (pen) pen.font = `${fontWeight} ${FONT_SIZE}px ${fontFamily}`;
  const letter = pen?.measureText('0');
  return {
    boxOfPath: (geometry) => boxes.get(geometry) ?? NOWHERE,
    widthOf: (text, size) => ((pen?.measureText(text).width ?? 0) * size) / FONT_SIZE,
    ascent: (letter?.fontBoundingBoxAscent ?? 0) / FONT_SIZE,
    descent: (letter?.fontBoundingBoxDescent ?? 0) / FONT_SIZE,
  };
}

function measurePaths(geometries: Set<string>) {
  const drawing = document.createElementNS(SVG, 'svg');
  drawing.style.cssText = 'position: fixed; visibility: hidden';
  const paths = [...geometries].map((geometry) => {
    const path = document.createElementNS(SVG, 'path');
    path.setAttribute('d', geometry);
    return path;
  });
  drawing.append(...paths);
  document.body.append(drawing);
  const boxes = new Map(paths.map((path) => [path.getAttribute('d') ?? '', path.getBBox() as Box]));
  drawing.remove();
  return boxes;
}
