import { getUserDetails } from '../../core/attendee';
import { logFailure } from '../../core/log';
import { isOnline } from '../../core/offline/connection';
import { carryOut } from '../../core/waiting/duties';
import { whenAtRest } from '../../core/waiting/whenAtRest';
import { sendCapturedLeads, waitingLeads } from './CapturedLeads';
import { getScanner, loadConfiguration } from './configuration';
import { refreshLeads } from './leadList';

/** Halls have corners without a network: whoever works at a stand has all that it takes on the device. */
export async function followLeads() {
  await sendCapturedLeads();
  if (!getUserDetails()?.ExhibitorGroupCoordintatorId) return;
  const scanner = getScanner();
  if (scanner) readAhead(() => loadConfiguration(scanner.Id));
  // What has just been sent is in the platform's list only.
  carryOut({
    while: () => isOnline() && waitingLeads.value.length === 0,
    run: () => readAhead(refreshLeads),
  });
}

async function readAhead(load: () => Promise<unknown>) {
  await whenAtRest();
  await load().catch((error) => logFailure('Reading leads ahead', error));
}
