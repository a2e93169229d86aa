import { endsInTime } from '../../core/waiting/patience';
import { underMask } from '../../core/waiting/underMask';

/** A link may lead away from the event that the device holds. That one opens if it takes long to find out. */

/** Ends when the link has been followed, and any question about it answered. */
export let linkFollowed: Promise<unknown> = Promise.resolve();

/** True once the attendee has waited long enough: the known event opens at once. */
export let hasWaited = false;

export async function waitForLink(following: Promise<unknown>) {
  linkFollowed = following;
  hasWaited = !(await underMask(() => endsInTime(following)));
}
