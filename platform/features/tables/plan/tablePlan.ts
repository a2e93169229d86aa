import type { TablePlanData } from '../../../../src/data/records/tablePlan';
import { agendaItemIdOf } from '../../../event/ids';
import { svg } from '../../../event/pictures/drawing/svg';
import { loadSharp } from '../../../files/pictures';
import { freeSeatsAt, type Hall } from '../Hall';
import { COURTYARD } from './courtyard';
import type { Floor } from './Floor';
import { GLASSHOUSE } from './glasshouse';
import { QUAY } from './quay';

const FLOORS = new Map([
  [agendaItemIdOf('Welcome Supper on the Quay'), QUAY],
  [agendaItemIdOf('Canopy Dinner'), GLASSHOUSE],
  [agendaItemIdOf('Breakfast at Eighty Tables'), COURTYARD],
]);

/** What is drawn for an attendee who looks for a table. Free seats are as they are at this moment. */
export async function tablePlanOf(hall: Hall): Promise<TablePlanData> {
  const floor = FLOORS.get(hall.id);
  if (!floor) return { ErrorMessage: 'Nobody has drawn this floor.' };
  const { width: Width, height: Height, shapes: Shapes, labels: Labels } = floor;
  return {
    Images: [
      {
        IsBackground: true,
        ImageSourceBase64: await pictureOf(floor),
        Shape: { X: 0, Y: 0, Width, Height, Opacity: 1 },
      },
    ],
    Tables: hall.tables.map((table, position) => ({
      TableId: table.id,
      Text: table.name ?? String(table.number),
      Available: freeSeatsAt(hall, table),
      Shape: floor.place(table, position),
    })),
    Shapes,
    Labels,
    ErrorMessage: null,
  };
}

/** Dots for each unit. The plan is made to be looked at closely, also on a slow phone. */
const DENSITY = 1.5;
const DOTS_PER_INCH = 72;
const pictures = new Map<Floor, Promise<string>>();

function pictureOf(floor: Floor) {
  const picture = pictures.get(floor) ?? draw(floor);
  pictures.set(floor, picture);
  return picture;
}

async function draw({ width, height, ground }: Floor) {
  const sharp = await loadSharp();
  const drawing = sharp(Buffer.from(svg(width, height, ground)), { density: DOTS_PER_INCH * DENSITY });
  return (await drawing.png({ palette: true }).toBuffer()).toString('base64');
}
