import { getAppConfiguration } from '../core/app';
import { startAnew } from '../core/device/deepLinks';
import { sessionEnding } from '../core/moments';
import { removeLocalData } from './ComponentDataHelper';
import { RestFailure } from './rest';

let ending: Promise<void> | undefined;

const otherWindows = new BroadcastChannel('sessionEnded');

/** What one window wipes is gone for all of them: the others start anew, too, and keep nothing of the attendee. */
export function endWithOtherWindows() {
  otherWindows.onmessage = startAnew;
}

/** The one way in which a session ends on this device: tells the platform's push service, wipes, starts anew. */
export function endSession(): Promise<void> {
  ending ??= forgetAttendee();
  return ending;
}

async function forgetAttendee() {
  await sessionEnding.reach();
  await removeLocalData({ beforeReload: true });
  otherWindows.postMessage(null);
  await startAnew();
}

/**
 * Wraps the load of a list or of the event's records: when the platform no longer knows the attendee's
 * session there, it ends here too. Actions are different; their refusal only fails the action.
 */
export async function endingRefusedSession<Data>(load: Promise<Data>): Promise<Data> {
  try {
    return await load;
  } catch (error) {
    const refused = error instanceof RestFailure && error.status === 401;
    if (refused && getAppConfiguration()?.UserDetails) endSession();
    throw error;
  }
}
