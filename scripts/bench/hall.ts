import { openVenue, type Venue } from '../../e2e/attendees';

/** The size of a large conference. */
const LARGE_EVENT = { attendees: 5000, sessions: 900, documents: 600 };

export interface Figure {
  what: string;
  value: number;
  /** Milliseconds when left out. */
  unit?: string;
  atMost?: number;
}

/** Measures real screens of the large event. */
export type Bench = (hall: Venue) => Promise<Figure[]>;

export const openHall = () => openVenue({ size: LARGE_EVENT });

const ROUNDS = 5;

/** Of each figure the best of several rounds: whatever else runs on this machine can only make a round worse. */
export async function bestOf(round: () => Promise<Figure[]>): Promise<Figure[]> {
  let best = await round();
  for (let count = 1; count < ROUNDS; count++) {
    const figures = await round();
    best = best.map((figure, index) => ({ ...figure, value: Math.min(figure.value, figures[index]?.value ?? 0) }));
  }
  return best;
}
