import { getAppConfiguration, getQueryString, type LaunchValues } from '../core/app';
import { getMyContactId } from '../core/attendee';
import { removeParameterFromUrl, startAnew } from '../core/device/deepLinks';
import { sessionEnding } from '../core/moments';
import { remember, takeMark } from '../core/remember';
import { reloadPage } from '../ui/layers/browserBack';
import { removeLocalData } from './ComponentDataHelper';
import { setAddress } from './eventLink';
import { RestFailure } from './rest';

let ending: Promise<void> | undefined;

const endings = new BroadcastChannel('sessionEnded');
const beginnings = new BroadcastChannel('sessionBegan');

/** Told in place of the next event. Then a link may sign its reader in again; after a sign-out none does. */
const REFUSED = 'refused';

/** A link that signs in stays in the address until it has been followed. */
const startSignedOut = () => reloadPage(removeParameterFromUrl(location.href, 'appCode'));
let startAfterRefusal = startSignedOut;

/** Until `work` has ended, the app starts anew at this address whichever request is the first to be refused. */
export async function returnAfterRefusal(address: string, work: Promise<unknown>) {
  startAfterRefusal = () => reloadPage(address);
  await work;
  if (!ending) startAfterRefusal = startSignedOut;
}

/**
 * All windows share what the device holds, and so one session. What one of them wipes is gone for the others, and who
 * signs in to one is signed in to all: they start anew, and keep nothing of anybody else.
 */
export function endWithOtherWindows() {
  endings.onmessage = ({ data }: MessageEvent<LaunchValues | typeof REFUSED | null>) => {
    if (data === REFUSED) return startAfterRefusal();
    if (data) setAddress(new URLSearchParams(data)); // back in the old one, they would ask to leave the new one
    startAnew();
  };
  beginnings.onmessage = ({ data }: MessageEvent<ReturnType<typeof ownSession>>) => {
    if (data.eventId === getQueryString('id') && data.contactId !== getMyContactId()) startAnew();
  };
}

const ownSession = () => ({ eventId: getQueryString('id'), contactId: getMyContactId() });

/** Once the device has kept the attendee. */
export const beginInOtherWindows = () => beginnings.postMessage(ownSession());

/** An event that takes the place of the one that the device holds, and how the app starts anew in it. */
export interface NextEvent {
  event: LaunchValues;
  start: () => Promise<never>;
}

/** The one way in which a session ends on this device: tells the platform's push service, wipes, starts anew. */
export function endSession(next?: NextEvent): Promise<void> {
  ending ??= forgetAttendee({ ...next });
  return ending;
}

/** The platform has ended it. Nobody wanted to leave: a phone asks to sign in to the same event, not for its code. */
export function endRefusedSession(start = startAfterRefusal): Promise<void> {
  ending ??= forgetAttendee({ start, isRefused: true });
  return ending;
}

const SIGN_IN = 'signInFirst';

/** For whoever wants to sign in again at once: the app starts anew with the form. */
export const signInAgain = () =>
  endRefusedSession(() => {
    remember(SIGN_IN, 'yes');
    return startAnew();
  });

/** At a start, once. */
export const wantsToSignIn = () => takeMark(SIGN_IN);

async function forgetAttendee({ event, start = startAnew, isRefused }: Partial<NextEvent> & { isRefused?: boolean }) {
  const contactId = getMyContactId();
  await sessionEnding.reach();
  await removeLocalData({ beforeReload: true, keepsEvent: isRefused });
  // Not for guests: two windows with two events would go on and on sending each other away.
  if (contactId) endings.postMessage(isRefused ? REFUSED : (event ?? null));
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
    if (isSessionRefused(error) && getAppConfiguration()?.UserDetails) endRefusedSession();
    throw error;
  }
}
