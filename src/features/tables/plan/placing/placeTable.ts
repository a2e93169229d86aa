import type { TablePlanShape, TablePlanTable } from '../../../../data/records/tablePlan';
import type { TableAllocation } from '../../../../data/records/tables';
import type { Point } from '../../../../ui/imageViewer/ImageView';
import { around, boxAround, boxOf, turned } from './boxes';
import { FAINT, getShape, type Outline } from './getShape';
import type { Measures } from './measures';
import { DEFAULT_FONT_SIZE, DEFAULT_TEXT_HEIGHT, fitText, MARGIN, type PlacedText, placeText } from './texts';

/** The registration for which a table is sought. */
export type Party = Pick<TableAllocation, 'Guests' | 'ChairAllocations'>;

export type PlacedTable = ReturnType<typeof placeTable>;

const BADGE_SIDE = DEFAULT_TEXT_HEIGHT + 10;
/** Where the number begins on its badge. */
const NUMBER = { top: 2.5, left: 7, leftOfTwoDigits: 2 };
const COLOURS = { forAll: 'green', forSome: '#157EFB', full: '#A6A6A6' };

export function placeTable(table: TablePlanTable, party: Party, measures: Measures) {
  const shape = table.Shape ?? {};
  const isFree = (table.Available ?? 0) > 0;
  const isOwn = party.ChairAllocations?.some(({ TableId }) => String(TableId) === String(table.TableId)) ?? false;
  const outline = getShape(shape, measures, !isFree);
  const badge = getTableAvailableBadge(table, party, measures);
  const label = placeLabel(shape.Label ?? table.Text, outline, measures);
  const box = around([outline.box, badge.box, label?.box ?? outline.box]);
  return { table, isFree, isOwn, outline, badge, label, ...turned(box, label && shape.Rotation) };
}

/** In the middle of the table, or else as small as it takes to find room there. */
function placeLabel(text: string | null | undefined, { box }: Outline, measures: Measures): PlacedText | null {
  if (text === null || text === undefined) return null;
  const corner = { x: box.x + MARGIN, y: box.y + box.height / 2 - DEFAULT_TEXT_HEIGHT / 2 };
  const label = placeText(corner, [text], DEFAULT_FONT_SIZE, measures);
  const room = Math.max(box.width - 2 * MARGIN, 0);
  if (label.box.width > room) return fitText(label, room, measures);
  return placeText({ ...corner, x: box.x + (box.width - label.box.width) / 2 }, [text], DEFAULT_FONT_SIZE, measures);
}

/** How many seats are free, at the table's lower right. */
export function getTableAvailableBadge(table: TablePlanTable, party: Party, measures: Measures) {
  const available = Math.max(0, table.Available ?? 0);
  const isFree = available > 0;
  const box = boxAround(badgePlace(table.Shape ?? {}), { width: BADGE_SIDE, height: BADGE_SIDE });
  const left = available >= 10 ? NUMBER.leftOfTwoDigits : NUMBER.left;
  const number = placeText(
    { x: box.x + left, y: box.y + NUMBER.top },
    [String(available)],
    DEFAULT_FONT_SIZE,
    measures,
  );
  return {
    box,
    fill: isTableAvailableForAllGuests(table, party) ? COLOURS.forAll : isFree ? COLOURS.forSome : COLOURS.full,
    opacity: isFree ? 1 : FAINT,
    number: number.box.width > BADGE_SIDE - left ? fitText(number, BADGE_SIDE - 2 * left, measures) : number,
  };
}

/** The corner of the table's box. A round table is far from it, so its badge moves in towards the rim. */
function badgePlace(shape: TablePlanShape): Point {
  const { x, y, width, height } = boxOf(shape);
  const isCircle = (shape.Diameter ?? 0) > 0;
  const inwards = isCircle || shape.ShapeType === 'EllipseShape' ? Math.SQRT1_2 / 4 : 0;
  return { x: x + width - width * inwards, y: y + height - (isCircle ? width : height) * inwards };
}

/** Whether all guests who have no seat yet could sit there. Where everybody sits, every table will do. */
export function isTableAvailableForAllGuests({ Available }: TablePlanTable, { Guests, ChairAllocations }: Party) {
  if (!Guests?.length) return false;
  const seated = new Set(ChairAllocations?.map(({ GuestId }) => GuestId));
  return (Available ?? 0) >= Guests.filter(({ Id }) => !seated.has(Id)).length;
}
