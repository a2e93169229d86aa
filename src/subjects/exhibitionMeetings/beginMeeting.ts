import { getMyContactId, getUserDetails } from '../../core/attendee';
import { getEventId } from '../../core/event';
import { getServerInstant } from '../../core/time/TimeProvider';
import { getMyAppearance } from '../people/appearance';
import {
  type ExhibitionMeeting,
  exhibitionMeetings,
  getAttendeeData,
  myMeetingAt,
  NOBODY_YET,
} from './exhibitionMeetings';
import { isAbout, leaveStand, noteBeginning } from './leftStands';

export interface BegunMeeting {
  /** No longer once something else has begun there, such as on another device or by an accepted invitation. */
  isAbout(row: Partial<ExhibitionMeeting>): boolean;
  /** Leaves the queue, or ends the meeting. */
  leave(): void;
}

/** Whatever the attendee and this stand had agreed on before. Throws when nobody at the stand knows of it. */
export async function beginMeeting(
  exhibitionId: string,
  Status: 'waiting-for-approval' | 'accepted',
  Type: 'video' | 'chat',
): Promise<BegunMeeting> {
  if (!getUserDetails()) throw new Error('Nobody is signed in');
  const Started = new Date(getServerInstant()).toISOString();
  const leaving = { exhibitionId, contactId: getMyContactId(), eventId: getEventId(), started: Started };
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
    Started,
  };
  try {
    await exhibitionMeetings().insertOrReplace(row);
  } catch (error) {
    leave(); // it may have arrived without an answer
    throw error;
  }
  return { isAbout: (current) => isAbout(leaving, current), leave };
}
