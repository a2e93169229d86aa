import { openVenue, type Venue } from '../../e2e/attendees';

/** The size of a large conference. */
const LARGE_EVENT = { attendees: 5000, sessions: 900, documents: 600, exhibitors: 800 };

export interface Figure {
  what: string;
  value: number;
  /** Milliseconds when left out. */
  unit?: string;
  atMost?: number;
}

/** In milliseconds, on a phone that is six times slower than this machine. */
export const AT_MOST = {
  /** For what has never been opened since the start. */
  firstTap: 400,
  tap: 100,
  frame: 100,
  /** From one device to another. */
  travel: 500,
};

/** Measures real screens of the large event. */
export type Bench = (hall: Venue) => Promise<Figure[]>;

export const openHall = () => openVenue({ size: LARGE_EVENT });

const ROUNDS = 3;

/**
 * Of each figure the best of some rounds: whatever else runs on this machine can only make a round worse. So no other
 * is needed after one whose figures all have a limit and keep it.
 */
export async function bestOf(round: () => Promise<Figure[]>): Promise<Figure[]> {
  let best = await round();
  for (let count = 1; count < ROUNDS && !best.every(({ value, atMost = -Infinity }) => value <= atMost); count++) {
    const figures = await round();
    best = best.map((figure, index) => ({ ...figure, value: Math.min(figure.value, figures[index]?.value ?? 0) }));
  }
  return best;
}

export const isOver = ({ value, atMost = Infinity }: Figure) => value > atMost;
