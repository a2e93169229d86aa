import type { StorageAddresses } from '../storage/emulator';

/**
 * What `npm run dev` and a platform's process say to each other, in this order:
 * "loaded", then a `Start`, "started", then "stop", and at last what was `Kept`.
 */

export type Kept = Map<string, object>;

export interface Start {
  storage: StorageAddresses;
  /** Null for the first platform. */
  kept: Kept | null;
}

/** The exit code for what no change of the sources can mend, such as a port that is taken. */
export const WRONGLY_CALLED = 2;
