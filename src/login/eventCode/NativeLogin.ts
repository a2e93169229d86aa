import { logFailure } from '../../core/log';
import { underMask } from '../../core/waiting/underMask';
import { reloadPage } from '../../ui/layers/browserBack';
import { findEvent, storeEvent } from '../NativeAppHelper';

/** Opens the event of a typed code. Answers what to tell the attendee when there is none. */
export async function onSignInCommand(appCode: string): Promise<string | null> {
  if (!appCode) return 'Please enter your Event App Code.';
  try {
    return await underMask(() => openEvent(appCode));
  } catch (error) {
    logFailure('Looking up the event code', error);
    return 'Unable to connect to server';
  }
}

async function openEvent(appCode: string) {
  const event = await findEvent(appCode);
  if (!event) return 'Invalid Event App Code';
  storeEvent(event);
  return reloadPage();
}
