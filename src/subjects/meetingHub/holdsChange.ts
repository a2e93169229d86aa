import { instantOf } from '../../core/time/wallClock';
import type { MeetingHubConnection } from '../../data/records/meetings';

/** A new connection gets its id from the platform. */
export type UnsavedConnection = Omit<MeetingHubConnection, 'connectionId'> & { connectionId?: string };

/** What attendees change in a record. */
const CHANGEABLE = [
  'connectionStatus',
  'scheduledMeetingStatus',
  'scheduledMeetingLiveStatus',
  'requestedScheduledMeetingDateTime',
  'requestedScheduledMeetingEndDateTime',
  'callStatus',
  'videoCallStatus',
  'isVideoCall',
] as const;

/**
 * Whether a record of the platform holds what the attendee has asked for: all that they have changed since `before`. For
 * a new connection that is any between the two, since both may ask in the same second. The other one may have gone on
 * from it already: they have come where nobody was, or answered a proposal, which its times tell.
 */
export function holdsChange(
  now: MeetingHubConnection,
  asked: UnsavedConnection,
  before: MeetingHubConnection | undefined,
) {
  if (!asked.connectionId) return pairOf(now) === pairOf(asked);
  const changed = CHANGEABLE.filter((name) => asked[name] !== 'None' && !isSame(before?.[name], asked[name]));
  const isProposal = changed.includes('requestedScheduledMeetingDateTime');
  const telling = changed.filter((name) => !isProposal || name !== 'scheduledMeetingStatus');
  return now.connectionId === asked.connectionId && telling.every((name) => isSame(now[name], asked[name]));
}

const pairOf = ({ fromContactId, toContactId }: UnsavedConnection) => [fromContactId, toContactId].sort().join();

/** The platform may write times in another way. */
const isSame = (one: unknown, other: unknown) =>
  one === other || (typeof one === 'string' && typeof other === 'string' && instantOf(one) === instantOf(other));
