import { getMyContactId } from '../core/attendee';
import { logFailure } from '../core/log';
import { getHeldComponentData, storeComponentData } from './ComponentDataHelper';

/**
 * What the attendee is writing, where the app says that it stays until it can be sent. It lies in the cache: there it
 * outlasts a killed browser, and goes with a sign-out.
 */

const idOf = (about: string) => `draft-${getMyContactId()}-${about}`;

export const readDraft = <Draft extends object>(about: string) => getHeldComponentData<Draft>(idOf(about));

/** Null once there is nothing left to send. */
export function keepDraft(about: string, draft: object | null) {
  storeComponentData(idOf(about), JSON.stringify(draft), { isShown: true }).catch((error) =>
    logFailure('Keeping a draft', error),
  );
}
