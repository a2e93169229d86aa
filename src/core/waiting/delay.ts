/**
 * Even at 0 it resolves from a timer, after pending microtasks.
 */
export const delay = (ms = 0) => new Promise<void>((resolve) => setTimeout(resolve, ms));
