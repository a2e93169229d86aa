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

/** The one way in which a session ends on this device: tells the platform's push service, wipes, starts anew. */
export function endSession(): Promise<void> {
  ending ??= forgetAttendee();
  return ending;
}

async function forgetAttendee() {
  await sessionEnding.reach();
  await removeLocalData({ beforeReload: true });
  endings.postMessage(null);
  await startAnew();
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
