import type { TablePlanLabel, TablePlanShape } from '../../../../src/data/records/tablePlan';
import type { HallTable } from '../Hall';

/** The room of a function from above. All of it is in the same units. */
export interface Floor {
  width: number;
  height: number;
  /** What lies beneath the tables, as an SVG's content. */
  ground: string;
  /** The tables are placed in their order. */
  place(table: HallTable, position: number): TablePlanShape;
  /** What stands between them. */
  shapes: TablePlanShape[];
  labels: TablePlanLabel[];
}
