import { getAppConfiguration } from '../core/app';
import { getMyContactId } from '../core/attendee';
import { startAnew } from '../core/device/deepLinks';
import { getEventId } from '../core/event';
import { sessionEnding } from '../core/moments';
import { removeLocalData } from './ComponentDataHelper';
import { RestFailure } from './rest';

let ending: Promise<void> | undefined;

const endings = new BroadcastChannel('sessionEnded');
const beginnings = new BroadcastChannel('sessionBegan');

/**
 * All windows share what the device holds, and so one session. What one of them wipes is gone for the others, and who
 * signs in to one is signed in to all: they start anew, and keep nothing of anybody else.
 */
export function endWithOtherWindows() {
  endings.onmessage = startAnew;
  beginnings.onmessage = ({ data }: MessageEvent<ReturnType<typeof ownSession>>) => {
    if (data.eventId === getEventId() && data.contactId !== getMyContactId()) startAnew();
  };
}

const ownSession = () => ({ eventId: getEventId(), contactId: getMyContactId() });

/** Once the device has kept the attendee. */
export const beginInOtherWindows = () => beginnings.postMessage(ownSession());

/**
 * The one way in which a session ends on this device: tells the platform's push service, wipes, starts anew. Another
 * start may take the place of that one.
 */
export function endSession(start = startAnew): Promise<void> {
  ending ??= forgetAttendee(start);
  return ending;
}

async function forgetAttendee(start: () => Promise<unknown>) {
  const contactId = getMyContactId();
  await sessionEnding.reach();
  await removeLocalData({ beforeReload: true });
  // Not for guests: two windows with two events would go on and on sending each other away.
  if (contactId) endings.postMessage(null);
  await start();
}

/** The platform no longer knows the attendee's session. */
export const isSessionRefused = (error: unknown) => error instanceof RestFailure && error.status === 401;

/**
 * Wraps the load of a list or of the event's records: when the platform no longer knows the attendee's
 * session there, it ends here too. Actions are different; their refusal only fails the action.
 */
export async function endingRefusedSession<Data>(load: Promise<Data>): Promise<Data> {
  try {
    return await load;
  } catch (error) {
    if (isSessionRefused(error) && getAppConfiguration()?.UserDetails) endSession();
    throw error;
  }
}
