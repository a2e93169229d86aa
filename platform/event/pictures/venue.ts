/*
 * Draws the map of the building on a square of 520. The rooms are data: one pass paints their
 * floors and labelsOf turns the same entries into captions, so a room's text follows when it is
 * moved. The round Silo, the entrance, the quay and the market stands are placed by hand and do
 * not follow. All lettering is added last, above the floors.
 */
import { lettering } from './drawing/lettering';
import { tree } from './drawing/scenery';
import { at, box, dot, line, svg } from './drawing/svg';

/**
 * Measured in units of the drawing, with x and y at the upper left corner.
 */
interface Room {
  name: string;
  note: string;
  x: number;
  y: number;
  width: number;
  height: number;
  ground: string;
}

/**
 * Rooms are 10 apart and 10 from the outer wall: Grain Hall ends at 18 + 230 = 248 and Market Hall
 * begins at 258. The gap at the lower right, from 364 across and 314 down, is left for the Silo,
 * whose circle touches 314 and 400.
 */
const ROOMS: Room[] = [
  { name: 'Grain Hall', note: '600 seats', x: 18, y: 52, width: 230, height: 126, ground: '#F8DDD0' },
  { name: 'Market Hall', note: 'Stands A to D', x: 258, y: 52, width: 244, height: 126, ground: '#FBE8BF' },
  { name: 'Foyer', note: 'Badges, help', x: 18, y: 188, width: 160, height: 212, ground: '#D3E7EC' },
  { name: 'Courtyard', note: 'Lunch', x: 188, y: 188, width: 166, height: 116, ground: '#E7EFD9' },
  { name: 'Greenhouse', note: 'Quiet', x: 364, y: 188, width: 138, height: 116, ground: '#D9EBD3' },
  { name: 'Workshop', note: 'Sawdust', x: 188, y: 314, width: 166, height: 86, ground: '#EBDDEA' },
];

const INK = '#17342C';

/**
 * Gives two captions for a room, the name just below its middle and the note 22 further down. For
 * Grain Hall both are centred on 18 + 115 = 133, at heights 117 and 139.
 */
const labelsOf = ({ name, note, x, y, width, height }: Room) => {
  // The const assertion keeps align as the literal 'middle' instead of a general string.
  const middle = { x: x + width / 2, colour: INK, align: 'middle' } as const;
  return [
    { ...middle, text: name, y: y + height / 2 + 2, size: 23 },
    { ...middle, text: note, y: y + height / 2 + 24, size: 16, weight: 'text' } as const,
  ];
};

/** The plan of the venue, made to be read on a phone. */
export const floorPlan = () =>
  svg(
    520,
    520,
    box(0, 0, 520, 520, '#FBF6EC') +
      box(8, 42, 504, 368, '#FFFFFF', 10) +
      ROOMS.map(({ x, y, width, height, ground }) => box(x, y, width, height, ground, 6)).join('') +
      dot(433, 357, 43, '#F2C3AE') +
      [282, 322, 362, 402, 442].map((x) => box(x, 62, 26, 14, '#F2C76E', 3)).join('') +
      at(212, 296, 1, tree(0, 20, '#4F8A5B')) +
      at(330, 296, 1, tree(0, 20, '#7FA650')) +
      box(44, 384, 108, 30, '#17443A', 5) +
      box(0, 426, 520, 38, '#E8DCC2') +
      box(0, 464, 520, 56, '#7FB4C2') +
      line('M30 484H90M160 504H240M320 486H390M440 506H496', '#D3E7EC', 4) +
      lettering(
        ...ROOMS.flatMap(labelsOf),
        { text: 'Silo', x: 433, y: 365, size: 23, colour: INK, align: 'middle' },
        { text: 'Entrance', x: 98, y: 405, size: 18, colour: '#FFFFFF', align: 'middle' },
        { text: 'Loft: upstairs, lift beside the Foyer', x: 18, y: 28, size: 17, colour: INK, weight: 'text' },
        { text: 'Quay and ferry', x: 260, y: 452, size: 20, colour: INK, align: 'middle' },
      ),
  );
