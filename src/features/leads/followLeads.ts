import { getUserDetails } from '../../core/attendee';
import { logFailure } from '../../core/log';
import { isOnline } from '../../core/offline/connection';
import { carryOut } from '../../core/waiting/duties';
import { whenAtRest } from '../../core/waiting/whenAtRest';
import { sendCapturedLeads } from './CapturedLeads';
import { getScanner, loadConfiguration } from './configuration';
import { refreshLeads } from './leadList';

/** Halls have corners without a network: whoever works at a stand has all that it takes on the device. */
export async function followLeads() {
  await sendCapturedLeads();
  if (!getUserDetails()?.ExhibitorGroupCoordintatorId) return;
  const scanner = getScanner();
  await whenAtRest();
  if (scanner) loadConfiguration(scanner.Id).catch((error) => logFailure('Reading the stands ahead', error));
  carryOut({ while: isOnline, run: () => void refreshLeads() });
}
