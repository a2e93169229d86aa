import { createHmac } from 'node:crypto';

/**
 * Known to everybody, like the storage emulator's account key: this platform serves one machine. Because
 * nothing is drawn at random, devices stay signed in and can read their data when it starts again.
 */
const PLATFORM_SECRET = 'attendee-app-local-platform';

/** A secret text that belongs to this purpose alone. */
export function secretFor(purpose: string) {
  return createHmac('sha256', PLATFORM_SECRET).update(purpose).digest('hex');
}
