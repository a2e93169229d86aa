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

/** Where something has begun that this device follows, each with what ends the following. */
const followed = new Map<string, AbortController>();

/**
 * Begins anew, whatever the attendee and this stand had agreed on before. The answered signal fires when the row is no
 * longer about this, since something else has begun there, such as by an accepted invitation.
 */
export async function writeMeeting(
  exhibitionId: string,
  Status: 'waiting-for-approval' | 'accepted',
  Type: 'video' | 'chat',
) {
  if (!getUserDetails()) throw new Error('Nobody is signed in');
  await deliverLeaving(exhibitionId);
  const { FirstName, LastName } = getMyAppearance();
  await exhibitionMeetings().insertOrReplace({
    ...myMeetingAt(exhibitionId),
    ...NOBODY_YET,
    Status,
    AttendeeFirstName: FirstName ?? '',
    AttendeeLastName: LastName ?? '',
    Type,
    AttendeeData: getAttendeeData(),
  });
  followed.get(exhibitionId)?.abort();
  const follower = new AbortController();
  followed.set(exhibitionId, follower);
  return follower.signal;
}

interface Leaving {
  exhibitionId: string;
  contactId: string;
  eventId: string;
}

/** The staff wait for nobody: the platform is told until it has heard. */
export const leftStands = new Outbox<Leaving>({
  name: 'leftStands',
  isOwn: ({ contactId, eventId }) => contactId === getMyContactId() && eventId === getEventId(),
  deliver: ({ exhibitionId }) =>
    exhibitionMeetings()
      .merge({ ...myMeetingAt(exhibitionId), ...NOBODY_YET, Status: 'closed' })
      .catch(unlessGone),
  isFilledOnLeaving: true,
});

function unlessGone(failure: unknown) {
  if (!(failure instanceof RestFailure) || failure.status !== 404) throw failure;
}

/** Leaves the queue, or ends the meeting. For the attendee it is over at once. */
export function leaveStand(exhibitionId: string) {
  leftStands
    .send({ exhibitionId, contactId: getMyContactId(), eventId: getEventId() })
    .catch((error) => logFailure('Keeping that a stand was left', error));
}

/** An earlier end that arrived late would end what begins now. */
async function deliverLeaving(exhibitionId: string) {
  await leftStands.sendWaiting();
  const waiting = await leftStands.entries();
  if (waiting.some((left) => left.exhibitionId === exhibitionId)) throw new Error('The last meeting has yet to end');
}
