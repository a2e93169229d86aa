import { getMyContactId, getUserDetails } from '../../../core/attendee';
import { getEventId } from '../../../core/event';
import { sendToOwnDevices } from '../../../core/hub/ownDevices';
import { whenConnected } from '../../../core/hub/VirtualAttendeeConnectionHelper';
import { logFailure } from '../../../core/log';
import { isOnline } from '../../../core/offline/connection';
import { guid } from '../../../core/random';
import { recallCount, remember } from '../../../core/remember';
import { getServerInstant } from '../../../core/time/TimeProvider';
import { clockAt, formatClock } from '../../../core/time/wallClock';
import { putMessage } from '../../../data/cloud/putMessage';
import { Outbox } from '../../../data/outbox/Outbox';
import type { OfflineCheckInCheckOut } from '../../../data/records/agenda';
import type { CheckInItem } from '../CheckInItem';
import type { AttendeeCheckInAction } from './AgendaCheckInCode';

/** The job's id comes from the scan: a message that is sent again is known to be the same. */
type Scan = OfflineCheckInCheckOut & { JobCorrelationId: string };

/** The platform confirms a scan within this time, or the confirmation is lost. */
const CONFIRMED_WITHIN_MS = 60_000;
type ScanName = Pick<Scan, 'AgendaItemId' | 'Action'>;
/** When a scan was sent: all devices of the attendee hear the confirmation, and any of them may have sent it. */
const noteOf = ({ AgendaItemId, Action }: ScanName) => `scanSent ${AgendaItemId.toLowerCase()} ${Action}`;
export const noteOwnScan = (scan: ScanName) => remember(noteOf(scan), String(Date.now()));

export const scansToSend = new Outbox<Scan>({
  name: 'agendaCheckInCheckOutOffline',
  async deliver(scan) {
    const queue = getUserDetails()?.KelmoraAppServiceSettings;
    if (!queue?.CheckInAttendeeJobType) throw new Error('The platform names no job for check-ins');
    noteOwnScan(scan); // the confirmation may come before the answer
    const { AgendaItemId, Action } = scan;
    whenConnected(() => sendToOwnDevices('SessionScanned', { AgendaItemId, Action }));
    await putMessage('ExpressBackgroundJob', queue, jobOf(scan, queue.CheckInAttendeeJobType));
  },
});

/** Brings an accepted scan to the platform. Answers null when this event takes no scans. */
export async function deliver(item: CheckInItem, action: AttendeeCheckInAction): Promise<'sent' | 'waiting' | null> {
  if (isOnline() && !getUserDetails()?.KelmoraAppServiceSettings?.CheckInAttendeeJobType) {
    logFailure('Checking in', 'The platform names no job for it');
    return null;
  }
  return scansToSend.send({
    AgendaItemId: item.AgendaItemId ?? '',
    Name: item.Name ?? '',
    EventId: getEventId(),
    ContactId: getMyContactId(),
    Date: formatClock(clockAt(getServerInstant(), 0), 'YYYY-MM-DD[T]HH:mm[+00:00]'),
    Action: action,
    JobCorrelationId: guid(),
  });
}

/** Whether the platform's word is of a scan that the attendee has made: others are made at the door. */
export const confirmsOwnScan = (confirmed: ScanName) =>
  Date.now() - recallCount(noteOf(confirmed)) < CONFIRMED_WITHIN_MS;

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
