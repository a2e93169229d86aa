import { getUserDetails } from '../../../core/attendee';
import { logFailure } from '../../../core/log';
import { getRandomInt } from '../../../core/random';
import { getServerInstant } from '../../../core/time/TimeProvider';
import { instantOf, MINUTE_MS } from '../../../core/time/wallClock';
import type { Agenda } from '../../../data/records/agenda';
import { get } from '../../../data/rest';

const GRACE_MS = 5 * MINUTE_MS;
/** A whole audience begins and ends in the same second: its requests are spread over this time. */
const SPREAD_MS = 3 * MINUTE_MS;

/** Counts as present who watches from the first minutes on, and as having stayed who is still there at the end. */
export class Attendance {
  private scannedIn = false;
  private scannedOut = false;

  scanIn(item: Agenda) {
    const sinceStart = getServerInstant() - instantOf(item.StartDateTimeUtc);
    if (this.scannedIn || !(0 < sinceStart && sinceStart < GRACE_MS)) return;
    this.scannedIn = true;
    report('Component/ScaninSession', item);
  }

  scanOut(item: Agenda) {
    const sinceEnd = getServerInstant() - instantOf(item.EndDateTimeUtc);
    if (!this.scannedIn || this.scannedOut || !(-GRACE_MS < sinceEnd && sinceEnd < MINUTE_MS)) return;
    this.scannedOut = true;
    report('Component/ScanoutSession', item);
  }

  /** A broadcast that is started again is attended anew. */
  reset() {
    this.scannedIn = false;
    this.scannedOut = false;
  }
}

/** Also after the page has closed. Events with check-in jobs learn of attendance through those. */
function report(action: `Component/${string}`, { Id: agendaItemId }: Agenda) {
  const attendee = getUserDetails();
  if (attendee?.KelmoraAppServiceSettings?.CheckInAttendeeJobType) return;
  async function ask() {
    // The request would count for whoever has the device by then.
    if (getUserDetails()?.Id !== attendee?.Id) throw new Error('The attendee has signed out');
    await get(action, { agendaItemId }, { ignoreReply: true });
  }
  setTimeout(() => ask().catch((error) => logFailure('Reporting attendance', error)), getRandomInt(0, SPREAD_MS - 1));
}
