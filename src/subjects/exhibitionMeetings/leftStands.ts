import { getMyContactId } from '../../core/attendee';
import { getEventId } from '../../core/event';
import { logFailure } from '../../core/log';
import { jsonOf } from '../../core/outsideData';
import { Outbox } from '../../data/outbox/Outbox';
import * as waiting from '../../data/outbox/waiting';
import { type ExhibitionMeeting, exhibitionMeetings, myMeetingAt, NOBODY_YET } from './exhibitionMeetings';

export interface Leaving {
  exhibitionId: string;
  contactId: string;
  eventId: string;
  /** Of the row. Entries of earlier versions lack it. */
  started?: string;
  /** By an earlier run of the app: the attendee may have gone on at the stand with another device. */
  isLeftBehind?: boolean;
}

/** Whether the row is still about what was left. One that doesn't tell is taken for it by whoever has just seen it. */
export const isAbout = ({ started, isLeftBehind }: Leaving, { Started }: Partial<ExhibitionMeeting>) =>
  Started === started || (!Started && !isLeftBehind);

/** The staff are to wait for nobody: the platform is told until it has heard. */
export const leftStands = new Outbox<Leaving>({
  name: 'leftStands',
  isOwn: ({ contactId, eventId }) => contactId === getMyContactId() && eventId === getEventId(),
  async deliver(leaving) {
    const keys = myMeetingAt(leaving.exhibitionId);
    const row = await exhibitionMeetings().get(keys);
    // Any change would cost a place in the queue.
    if (!row || row.Status === 'closed' || !isAbout(leaving, row)) return;
    const closed = { ...NOBODY_YET, Status: 'closed' };
    await exhibitionMeetings().change(keys, (now) => (isAbout(leaving, now) ? closed : {}));
  },
  isFilledOnLeaving: true,
});

/** Notes what began: somebody whose phone ends the app goes without a word. */
const BEGUN = 'begunAtStand';

/** Sends what waits, and gives back the place that an earlier run of the app has left behind. */
export async function startLeavingStands() {
  leftStands.start();
  await navigator.locks.request(BEGUN, { ifAvailable: true }, async (isNobodyThere) => {
    if (!isNobodyThere) return;
    for (const key of await waiting.keysOf(BEGUN)) {
      const begun = jsonOf<Leaving>(await waiting.read(key));
      if (begun) await leftStands.send({ ...begun, isLeftBehind: true });
      await waiting.remove(key);
    }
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

/** Something is about to begin. */
export async function noteBeginning(leaving: Leaving) {
  lockHeld ??= holdLock();
  await lockHeld;
  await waiting
    .add(BEGUN, JSON.stringify(leaving))
    .catch((error) => logFailure('Noting what begins at a stand', error));
}

export function leaveStand(leaving: Leaving) {
  leftStands
    .send(leaving)
    .then(() => forgetBeginning(leaving))
    .catch((error) => logFailure('Noting that a stand was left', error));
}

async function forgetBeginning({ started }: Leaving) {
  for (const key of await waiting.keysOf(BEGUN)) {
    if (jsonOf<Leaving>(await waiting.read(key))?.started === started) await waiting.remove(key);
  }
}
