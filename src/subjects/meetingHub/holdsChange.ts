import { membersOf } from '../../core/outsideData';
import { instantOf } from '../../core/time/wallClock';
import type { MeetingHubConnection } from '../../data/records/meetings';

/** A new connection gets its id from the platform. */
export type UnsavedConnection = Omit<MeetingHubConnection, 'connectionId'> & { connectionId?: string };

/**
 * Whether a record of the platform holds what the attendee has asked for: all that they have changed since `before`. For
 * a new connection that is any between the two, since both may ask in the same second.
 */
export function holdsChange(now: MeetingHubConnection, asked: UnsavedConnection, before: unknown) {
  if (!asked.connectionId) {
    return (
      [now.fromContactId, now.toContactId].sort().join() === [asked.fromContactId, asked.toContactId].sort().join()
    );
  }
  const [known, held] = [membersOf(before), membersOf(now)];
  const changes = Object.entries(asked).filter(([name, value]) => !isSame(known[name], value));
  return now.connectionId === asked.connectionId && changes.every(([name, value]) => isSame(held[name], value));
}

/** The platform may write times in another way. */
const isSame = (one: unknown, other: unknown) =>
  one === other || (typeof one === 'string' && typeof other === 'string' && instantOf(one) === instantOf(other));
