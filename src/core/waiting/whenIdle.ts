/** Longer than a page needs to slide in. */
const LATEST_MS = 1000;

/** Resolves when the device has drawn what the attendee is waiting for, and has a moment to spare. */
export function whenIdle() {
  return new Promise<unknown>((resolve) => {
    if ('requestIdleCallback' in globalThis) requestIdleCallback(resolve, { timeout: LATEST_MS });
    else setTimeout(resolve, LATEST_MS);
  });
}
