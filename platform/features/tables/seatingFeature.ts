import type { Feature } from '../../Feature';
import { Seating } from './Seating';

/** Who sits where, for the features that tell it or change it. */
export const seatingFeature: Feature<Seating> = (event) => ({ state: new Seating(event) });
