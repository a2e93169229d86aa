import type { CheckIns } from './checkIn/CheckIns';
import type { Entrance } from './checkIn/Entrance';
import type { EventContent } from './EventContent';
import type { Hub } from './hub/Hub';
import type { Phones } from './phones/Phones';
import type { Publication } from './publication/Publication';
import type { Sessions } from './rest/Sessions';
import type { EventStorage } from './storage/EventStorage';

/** The event that this platform serves, and what attendees have asked of it since it started. */
export interface RunningEvent {
  readonly origin: string;
  readonly content: EventContent;
  readonly publication: Publication;
  readonly sessions: Sessions;
  readonly hub: Hub;
  readonly storage: EventStorage;
  /** Storage access of signed-in attendees, as members of their record. */
  readonly attendeeStorage: () => Record<string, unknown>;
  /** Devices that receive pushes: their tags by registration id. */
  readonly registrations: Map<string, string[]>;
  readonly phones: Phones;
  readonly checkIns: CheckIns;
  readonly entrance: Entrance;
  /** E-mail addresses for which a new password was asked, the latest last. */
  readonly passwordResets: string[];
  /** Tracking points and viewings, the latest last. */
  readonly activity: Record<string, unknown>[];
}
