export const GAP = 6;
/** From here on an area is no phone's any more. */
const WIDE = 600;
/** Below this a face is none: the area scrolls instead. */
const SMALLEST_SIDE = 100;
const MOST_IN_TWOS = 6;

interface Situation {
  tiles: number;
  /** The others who are seen. */
  remote: number;
  isSharing: boolean;
  width: number;
  height: number;
}

interface Layout {
  /** Of a tile, which is square. */
  side: number;
  /** Of the other person's tile, where it has a row to itself above the attendee's. */
  fullSide?: number;
  inThrees: boolean;
}

const sideOf = (length: number, count: number) => Math.floor((length - GAP * (count - 1)) / count);

/** An upright phone has two or three tiles in a row. Any other area takes as many as make them largest. */
export function layoutOf({ tiles, remote, isSharing, width, height }: Situation): Layout {
  const inThrees = tiles > MOST_IN_TWOS;
  const isPair = remote === 1 && !isSharing;
  const isPhone = width < WIDE && (height > width || isSharing);
  if (!isPhone) return { side: bestSide(tiles, width, height), inThrees };
  if (!isPair) return { side: sideOf(width, inThrees ? 3 : 2), inThrees };
  const fullSide = Math.min(width, tiles === 1 ? height : Math.floor(((height - GAP) * 2) / 3));
  return { side: sideOf(fullSide, 2), fullSide, inThrees };
}

function bestSide(tiles: number, width: number, height: number) {
  const sides = Array.from({ length: tiles }, (_, index) => {
    const columns = index + 1;
    return Math.min(sideOf(width, columns), sideOf(height, Math.ceil(tiles / columns)));
  });
  return Math.max(SMALLEST_SIDE, ...sides);
}
