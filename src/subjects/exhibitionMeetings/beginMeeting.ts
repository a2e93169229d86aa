import { getMyContactId, getUserDetails } from '../../core/attendee';
import { getEventId } from '../../core/event';
import { getMyAppearance } from '../people/appearance';
import { exhibitionMeetings, getAttendeeData, myMeetingAt, NOBODY_YET } from './exhibitionMeetings';
import { leaveStand, noteBeginning } from './leftStands';

/** What has begun at a stand, until something else begins there, such as by an accepted invitation. */
export interface BegunMeeting {
  /** Fires then: the row is no longer about this. */
  replaced: AbortSignal;
  /** Leaves the queue, or ends the meeting. */
  leave(): void;
}

/** The latest at each stand. */
const latest = new Map<string, AbortController>();

/** Whatever the attendee and this stand had agreed on before. Throws when nobody at the stand knows of it. */
export async function beginMeeting(
  exhibitionId: string,
  Status: 'waiting-for-approval' | 'accepted',
  Type: 'video' | 'chat',
): Promise<BegunMeeting> {
  if (!getUserDetails()) throw new Error('Nobody is signed in');
  const leaving = { exhibitionId, contactId: getMyContactId(), eventId: getEventId() };
  await noteBeginning(leaving);
  const leave = () => leaveStand(leaving);
  const { FirstName, LastName } = getMyAppearance();
  const row = {
    ...myMeetingAt(exhibitionId),
    ...NOBODY_YET,
    Status,
    AttendeeFirstName: FirstName ?? '',
    AttendeeLastName: LastName ?? '',
    Type,
    AttendeeData: getAttendeeData(),
  };
  try {
    await exhibitionMeetings().insertOrReplace(row);
  } catch (error) {
    leave(); // it may have arrived without an answer
    throw error;
  }
  latest.get(exhibitionId)?.abort();
  const own = new AbortController();
  latest.set(exhibitionId, own);
  return { replaced: own.signal, leave };
}
