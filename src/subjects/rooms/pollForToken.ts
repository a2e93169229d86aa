import { delay } from '../../core/waiting/delay';

const PAUSE_MS = 1000;

/** Reads until a worker of the platform has written what lets the attendee in. Throws once it is cancelled. */
export async function pollForToken<Found>(cancelled: AbortSignal, read: () => Promise<Found | null | undefined | ''>) {
  for (;;) {
    await delay(PAUSE_MS);
    cancelled.throwIfAborted();
    const found = await read();
    cancelled.throwIfAborted();
    if (found) return found;
  }
}
