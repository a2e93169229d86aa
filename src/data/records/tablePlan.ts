import type { Sent } from './record';

/** The drawn floor of a function with seating. Lengths are the plan's own units, rotations degrees to the right. */
export type TablePlanData = Sent<{
  /** Each list is in drawing order. */
  Images: TablePlanImage[];
  Tables: TablePlanTable[];
  Shapes: TablePlanShape[];
  Labels: TablePlanLabel[];
  /** Anything but null marks a failure. */
  ErrorMessage: unknown;
}>;

export type TablePlanShape = Sent<{
  X: number;
  Y: number;
  /** Where either isn't above 0, the outline keeps the size that its path has. */
  Width: number;
  Height: number;
  Rotation: number;
  /** SVG path data. */
  Geometry: string;
  Fill: string;
  Opacity: number;
  Stroke: string;
  StrokeWidth: number;
  Label: string;
  /** "EllipseShape", for one. */
  ShapeType: string;
  /** Above 0 for circles only. */
  Diameter: number;
}>;

export type TablePlanImage = Sent<{
  /** Lies beneath everything else. */
  IsBackground: boolean;
  /** A PNG. */
  ImageSourceBase64: string;
  Shape: TablePlanShape;
}>;

export type TablePlanTable = Sent<
  {
    TableId: string;
    Text: string;
    /** Free seats. */
    Available: number;
    Shape: TablePlanShape;
  },
  'TableId'
>;

export type TablePlanLabel = Sent<{
  FontSize: number;
  Shape: TablePlanShape;
}>;
