/*
 * Draws one table of a plan as an SVG group: the outline, then the badge with its number, then the
 * label, each above the one before. A free table becomes a button with the handlers passed in, any
 * other an image without them.
 */
import type { ReadonlySignal } from '@preact/signals';
import { getMessage } from '../../../core/app';
import { freeSeats } from '../tableNames';
import { inkOn, PlanText } from './PlanText';
import type { PlacedTable } from './placing/placeTable';

interface Props {
  table: PlacedTable;
  isDrawn: ReadonlySignal<boolean>;
  /** The keyboard comes to this one first. */
  isEntrance: boolean;
  onFocus(): unknown;
  onClick(): unknown;
  onKeyDown(event: KeyboardEvent): unknown;
}

/** A table with its free seats. One that is full takes no taps. */
export function PlanTable({ table, isDrawn, isEntrance, ...handlers }: Props) {
  // Reading the signal here subscribes this table alone, so it can appear without the whole plan
  // being rendered again.
  if (!isDrawn.value) return null;
  const { isFree, isOwn, outline, badge, label, transform } = table;
  // A tabindex of -1 keeps a table out of the tab order but still lets the arrow keys focus it
  // from code.
  const role = isFree
    ? { role: 'button' as const, tabindex: isEntrance ? 0 : -1, ...handlers }
    : { role: 'img' as const };
  return (
    <g
      class={isFree ? 'tablePlan__table tablePlan__table--free' : 'tablePlan__table'}
      transform={transform}
      aria-label={describe(table)}
      aria-current={isOwn}
      {...role}
    >
      <path {...outline.path} />
      <rect {...badge.box} rx={5} fill={badge.fill} opacity={badge.opacity} />
      <PlanText text={badge.number} fill="#FFFFFF" />
      {label && <PlanText text={label} fill={inkOn(outline)} />}
    </g>
  );
}

/** "Linden (4 seats left)" */
const describe = ({ label, table }: PlacedTable) =>
  `${label?.lines.join(' ') || getMessage('Table', 'Table')} (${freeSeats(table)})`;
