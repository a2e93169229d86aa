/*
 * Draws a placed plan as one SVG, with images first, then tables, shapes and labels, so that later
 * ones lie above earlier ones. usePace decides when each table is drawn. The free tables share one
 * tab stop: focus on a table stores its id, and the arrow keys focus the next free one, which
 * takes the stop along.
 */
import { useRef, useState } from 'preact/hooks';
import { usePace } from '../../../ui/list/usePace';
import { PlanTable } from './PlanTable';
import { inkOn, PlanText } from './PlanText';
import { nextTable } from './placing/nextTable';
import type { PlacedPlan } from './placing/placePlan';
import type { PlacedTable } from './placing/placeTable';
import './TablePlan.css';

interface Props {
  plan: PlacedPlan;
  label: string;
  onTableClick(tableId: string): unknown;
}

/** Draws a plan in its own units. The keyboard comes to one table, and goes from there to the others by the arrows. */
export function TablePlan({ plan, label, onTableClick }: Props) {
  const drawing = useRef<SVGSVGElement>(null);
  const free = plan.tables.filter(({ isFree }) => isFree);
  // Starts at the attendee's own table if that is free. An id is kept rather than the table, so
  // that it can be looked up again in a renewed plan.
  const [reachedId, setReachedId] = useState(free.find(({ isOwn }) => isOwn)?.table.TableId);
  // If the remembered table has filled up, or there was none, the first free one is the stop. With
  // none free there is no stop.
  const reached = free.find(({ table }) => table.TableId === reachedId) ?? free[0];
  const { x, y, width, height } = plan.box;
  // Eighty tables at once would hold a slow phone up for two tenths of a second.
  const isDrawn = usePace(plan.tables.map(({ table }) => table.TableId));

  function onKeyDown(event: KeyboardEvent, table: PlacedTable) {
    const next = nextTable(free, table, event.key);
    // Once all free tables are drawn, the buttons stand in the same order as `free`, as both
    // follow plan.tables and full tables have another role. The index in one therefore finds the
    // element in the other.
    if (next) drawing.current?.querySelectorAll<SVGElement>('[role="button"]')[free.indexOf(next)]?.focus();
    else if (event.key === 'Enter' || event.key === ' ') onTableClick(table.table.TableId);
    else return;
    // Keys that did nothing here have returned already and keep their usual effect.
    event.preventDefault();
    event.stopPropagation(); // the same keys move the whole plan
  }

  return (
    <svg
      ref={drawing}
      class="tablePlan"
      viewBox={`${x} ${y} ${width} ${height}`}
      width={width}
      height={height}
      aria-label={label}
    >
      {plan.images.map((image) => (
        <image key={image} href={image.source} {...image.box} opacity={image.opacity} preserveAspectRatio="none" />
      ))}
      {plan.tables.map((table) => (
        <PlanTable
          key={table.table.TableId}
          table={table}
          isDrawn={isDrawn(table.table.TableId)}
          isEntrance={table === reached}
          onFocus={() => setReachedId(table.table.TableId)}
          onClick={() => onTableClick(table.table.TableId)}
          onKeyDown={(event) => onKeyDown(event, table)}
        />
      ))}
      {plan.shapes.map((shape) => (
        <g key={shape} transform={shape.transform}>
          <path {...shape.outline.path} />
          {shape.label && <PlanText text={shape.label} fill={inkOn(shape.outline)} />}
        </g>
      ))}
      {plan.labels.map((label) => (
        <PlanText key={label} text={label.text} fill={label.fill} transform={label.transform} />
      ))}
    </svg>
  );
}
