import { getMyContactId } from '../../core/attendee';
import { getEventId } from '../../core/event';
import { logFailure } from '../../core/log';
import { recall, remember } from '../../core/remember';
import { Outbox } from '../../data/outbox/Outbox';
import { RestFailure } from '../../data/rest';
import { exhibitionMeetings, myMeetingAt, NOBODY_YET } from './exhibitionMeetings';

export interface Leaving {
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

/** Notes what began last: somebody whose phone ends the app goes without a word. */
const BEGUN = 'begunAtStand';

/** Sends what waits, and gives back the place that an earlier run of the app has left behind. */
export async function startLeavingStands() {
  leftStands.start();
  await navigator.locks.request(BEGUN, { ifAvailable: true }, async (isNobodyThere) => {
    const begun = isNobodyThere && recall<Leaving>(BEGUN);
    if (!begun) return;
    await leftStands.send(begun);
    localStorage.removeItem(BEGUN);
  });
}

let lockHeld: Promise<void> | undefined;

/** A window in which something has begun holds the lock for as long as it lives, so that no other takes it for gone. */
const holdLock = () =>
  new Promise<void>((resolve) => {
    navigator.locks.request(BEGUN, { mode: 'shared' }, () => {
      resolve();
      return new Promise(() => {});
    });
  });

/** Something is about to begin. An end that is still on its way would end it, too: then this throws. */
export async function noteBeginning(leaving: Leaving) {
  lockHeld ??= holdLock();
  await lockHeld;
  await leftStands.sendWaiting();
  const waiting = await leftStands.entries();
  if (waiting.some(({ exhibitionId }) => exhibitionId === leaving.exhibitionId))
    throw new Error('The last meeting has yet to end');
  remember(BEGUN, JSON.stringify(leaving));
}

export function leaveStand(leaving: Leaving) {
  localStorage.removeItem(BEGUN);
  leftStands.send(leaving).catch((error) => logFailure('Noting that a stand was left', error));
}
