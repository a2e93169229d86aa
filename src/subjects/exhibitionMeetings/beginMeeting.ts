import { getMyContactId, getUserDetails } from '../../core/attendee';
import { getEventId } from '../../core/event';
import { logFailure } from '../../core/log';
import { Outbox } from '../../data/outbox/Outbox';
import { RestFailure } from '../../data/rest';
import { getMyAppearance } from '../people/appearance';
import { exhibitionMeetings, getAttendeeData, myMeetingAt } from './exhibitionMeetings';

/** The attendee's part of the row: how it begins, and that it is over. */

const NOBODY_YET = {
  ExhibitorId: '',
  AttendeeRoomToken: '',
  ExhibitorFirstName: '',
  ExhibitorLastName: '',
  ExhibitorRoomToken: '',
};

interface Leaving {
  exhibitionId: string;
  contactId: string;
  eventId: string;
}

/** The staff are to wait for nobody: the platform is told until it has heard. */
export const leftStands = new Outbox<Leaving>({
  name: 'leftStands',
  isOwn: ({ contactId, eventId }) => contactId === getMyContactId() && eventId === getEventId(),
  async deliver({ exhibitionId }) {
    const row = { ...myMeetingAt(exhibitionId), ...NOBODY_YET, Status: 'closed' };
    await exhibitionMeetings()
      .merge(row)
      .catch((failure) => {
        const hasNeverBegun = failure instanceof RestFailure && failure.status === 404;
        if (!hasNeverBegun) throw failure;
      });
  },
  isFilledOnLeaving: true,
});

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
  await deliverLeaving(exhibitionId);
  const leaving = { exhibitionId, contactId: getMyContactId(), eventId: getEventId() };
  const leave = () => void leftStands.send(leaving).catch((error) => logFailure('Noting that a stand was left', error));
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

/** An earlier end that arrived late would end what begins now. */
async function deliverLeaving(exhibitionId: string) {
  await leftStands.sendWaiting();
  const waiting = await leftStands.entries();
  if (waiting.some((left) => left.exhibitionId === exhibitionId)) throw new Error('The last meeting has yet to end');
}
