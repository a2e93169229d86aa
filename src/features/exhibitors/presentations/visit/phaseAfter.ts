import type { Participant } from '../PresentationTables';

/** Where an attendee stands with the presentation that they have joined. */
export type Phase = 'not-started' | 'waiting-for-presenter' | 'joining' | 'in-room' | 'ended';

/** What one look at the platform's table shows. */
export interface Sight {
  /** The scheduled start has passed. */
  hasBegun: boolean;
  /** The scheduled end has passed, or there is no such presentation any more. */
  isOver: boolean;
  isHostThere: boolean;
  me: Pick<Participant, 'Status' | 'RoomToken'>;
}

/**
 * "joining" begins when the host is there, and means that the platform has been asked for the key to the room. It isn't
 * asked again while it lasts, even if the host goes and comes back. A presentation may take longer than planned: it ends
 * with its host.
 */
export function phaseAfter(phase: Phase, { hasBegun, isOver, isHostThere, me }: Sight): Phase {
  if (phase === 'ended' || me.Status === 'removed') return 'ended';
  if (me.RoomToken) return isHostThere ? 'in-room' : 'ended';
  if (isOver && !isHostThere) return 'ended';
  if (phase === 'joining') return 'joining';
  if (phase === 'waiting-for-presenter' && isHostThere) return 'joining';
  return hasBegun ? 'waiting-for-presenter' : 'not-started';
}
