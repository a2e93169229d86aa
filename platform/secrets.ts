import { createHmac } from 'node:crypto';
import { idOf } from './event/ids';

/**
 * Known to everybody, like the storage emulator's account key: this platform serves one machine. Because
 * nothing is drawn at random, devices stay signed in and can read their data when it starts again.
 */
const PLATFORM_SECRET = 'attendee-app-local-platform';

/** A secret text that belongs to this purpose alone. */
export function secretFor(purpose: string) {
  return createHmac('sha256', PLATFORM_SECRET).update(purpose).digest('hex');
}

/** The attendee's own devices know it, and nobody else's. */
export const contactTokenOf = (contactId: string) => idOf(secretFor(`contact token of ${contactId}`));
