import { logFailure } from '../../core/log';
import { mask, unmask } from '../../ui/screen';
import { findEvent, storeEvent } from '../NativeAppHelper';

/** Opens the event of a typed code. Answers what to tell the attendee when there is none. */
export async function onSignInCommand(appCode: string): Promise<string | null> {
  if (!appCode) return 'Please enter your Event App Code.';
  mask();
  try {
    const event = await findEvent(appCode);
    if (event) {
      storeEvent(event);
      location.reload();
      return null;
    }
    unmask();
    return 'Invalid Event App Code';
  } catch (error) {
    logFailure('Looking up the event code', error);
    unmask();
    return 'Unable to connect to server';
  }
}
