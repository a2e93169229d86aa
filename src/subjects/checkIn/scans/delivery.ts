import { isOnline } from '../../../core/app';
import { getEventId, getMyContactId, getUserDetails, guid } from '../../../core/Helper';
import { logFailure } from '../../../core/log';
import * as TimeProvider from '../../../core/time/TimeProvider';
import { formatClock } from '../../../core/time/wallClock';
import { putMessage } from '../../../data/cloud/putMessage';
import type { OfflineCheckInCheckOut } from '../../../data/records/agenda';
import { KeptRecords } from '../../../data/stores/KeptRecords';
import type { CheckInItem } from '../CheckInItem';
import type { AttendeeCheckInAction } from './AgendaCheckInCode';

/**
 * Brings accepted scans to the platform. Every scan is kept on the device first and forgotten when the platform has
 * it, so that none is lost, whatever becomes of the network or of the app in between.
 */

/** The job's id comes from the scan: a message that is sent again is known to be the same. */
type Scan = OfflineCheckInCheckOut & { JobCorrelationId: string };

const OfflineAgendaCheckInCheckOut = new KeptRecords<Scan>('agendaCheckInCheckOutOffline');

/** How long the attendee waits for the platform. After that the scan counts as waiting, and is still being sent. */
const PATIENCE_MS = 4000;
const RETRY_MS = 30_000;

/** Answers null when this event takes no scans. */
export async function deliver(item: CheckInItem, action: AttendeeCheckInAction): Promise<'sent' | 'waiting' | null> {
  if (isOnline() && !getJobType()) {
    logFailure('Checking in', 'The platform names no job for it');
    return null;
  }
  const scan: Scan = {
    AgendaItemId: item.AgendaItemId ?? '',
    Name: item.Name ?? '',
    EventId: getEventId(),
    ContactId: getMyContactId(),
    Date: formatClock(TimeProvider.getServerTime(), 'YYYY-MM-DD[T]HH:mm[+00:00]'),
    Action: action,
    JobCorrelationId: guid(),
  };
  OfflineAgendaCheckInCheckOut.add(scan);
  await Promise.race([syncOfflineCheckIns(), new Promise((resolve) => setTimeout(resolve, PATIENCE_MS))]);
  const waiting = OfflineAgendaCheckInCheckOut.all().map(({ JobCorrelationId }) => JobCorrelationId);
  return waiting.includes(scan.JobCorrelationId) ? 'waiting' : 'sent';
}

let nextTry: ReturnType<typeof setTimeout> | undefined;

/** Sends what waits, as soon as an earlier run has ended, also one in another window. */
export async function syncOfflineCheckIns() {
  clearTimeout(nextTry);
  if (!isOnline()) return;
  try {
    await navigator.locks.request('agendaCheckInCheckOut', sendWaiting);
  } catch (error) {
    logFailure('Sending check-ins', error);
    nextTry = setTimeout(syncOfflineCheckIns, RETRY_MS);
  }
}

/** In the order of the scans. Those of other attendees and events wait until these are back on the device. */
async function sendWaiting() {
  const own = OfflineAgendaCheckInCheckOut.all().filter(
    ({ ContactId, EventId }) => ContactId === getMyContactId() && EventId === getEventId(),
  );
  for (const scan of own) {
    const queue = getUserDetails()?.KelmoraAppServiceSettings;
    if (!queue?.CheckInAttendeeJobType) return;
    await putMessage('ExpressBackgroundJob', queue, jobOf(scan, queue.CheckInAttendeeJobType));
    OfflineAgendaCheckInCheckOut.remove(scan);
  }
}

const getJobType = () => getUserDetails()?.KelmoraAppServiceSettings?.CheckInAttendeeJobType;

/** The platform reads the type first, so it has to stand first. */
function jobOf(scan: Scan, $type: string) {
  const { EventId, ContactId, AgendaItemId: AgendaId, Action, JobCorrelationId } = scan;
  return {
    $type,
    Description: `Checkin Attendee Job ${Action}`,
    JobCorrelationId,
    InitialVisibilityDelay: null,
    CheckInOptions: [{ EventId, ContactId, AgendaId, Date: scan.Date, Source: 'AttendeeApp', Action }],
  };
}
