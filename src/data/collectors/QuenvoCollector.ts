/*
 * Starting a collector bills its viewing at once and again at each interval until it is ended.
 * Each report passes through a short timer to a check of the attendee and the event's setting, and
 * then becomes one message of quantity 1. The viewing is fixed at construction, but attendee,
 * event and setting are read afresh for each message. An instance remembers one interval, so a
 * start must be ended before the next.
 */
import { getAppConfiguration } from '../../core/app';
import { getUserDetails } from '../../core/attendee';
import { getEventId, getMobileAppPreferences, QuenvoEnabled } from '../../core/event';
import { logFailure } from '../../core/log';
import { getServerInstant } from '../../core/time/TimeProvider';
import { putMessage } from '../cloud/putMessage';

const DELAY_MS = 100;
const BILLED_MS = 300_000;

interface Viewing {
  /** One of `quenvoContexts`. */
  context?: string;
  contextId?: string | null;
  subContextId?: string | null;
  additionalInfo?: string | null;
}

/** Reports one viewing of a stream or a video room, which the platform bills by the message. */
export class QuenvoCollector {
  static readonly quenvoContexts = {
    hostAttendee: 'Host Live Feed(attendee view)',
    function: 'Function',
    instantMeeting: 'Exhibitor Instant Meeting',
    prescheduledMeeting: 'Exhibitor Prescheduled meeting',
    meetingHub: 'Meeting Hub Call',
    liveSupportVideo: 'Live Support Video',
    quenvoMain: 'Quenvo Session(main session view)',
    quenvoInterpretation: 'Quenvo Session(interpretation window)',
    zoomQuenvo: 'Zoom through Quenvo Session',
    rtmpQuenvo: 'RTMP through Quenvo Session',
    exhibitionPresentation: 'Exhibition Presentation',
  };

  private billingInterval: ReturnType<typeof setInterval> | undefined;

  constructor(private readonly viewing: Viewing) {}

  /** Bills at once and then every five minutes. */
  startBilling() {
    this.processQuenvo(false);
    this.billingInterval = setInterval(() => this.processQuenvo(true), BILLED_MS);
  }

  endBilling() {
    // This stops the repeats only. A first report still in its 100 ms delay goes out, so a viewing
    // that ends after 50 ms is billed once.
    clearInterval(this.billingInterval);
  }

  private processQuenvo(ping: boolean) {
    // Nobody awaits the timer's callback, so a failure has to be caught in here or it becomes an
    // unhandled rejection.
    setTimeout(async () => {
      try {
        await this.bill(ping);
      } catch (error) {
        logFailure('Reporting a viewing', error);
      }
    }, DELAY_MS);
  }

  private async bill(ping: boolean) {
    const attendee = getUserDetails();
    if (!attendee) throw new Error('Nobody is signed in');
    if (!QuenvoEnabled()) return;
    const { context = 'Mobile App Default Context - should be overridden', ...ids } = this.viewing;
    await putMessage('Quenvo', attendee, {
      eventId: getEventId(),
      tenantAlias: getAppConfiguration()?.TenantAlias,
      contactId: attendee.Id,
      timestamp: new Date(getServerInstant()).toISOString(),
      context,
      contextId: ids.contextId ?? null,
      subContextId: ids.subContextId ?? null,
      additionalInfo: ids.additionalInfo ?? null,
      quantity: 1,
      fromAttendeeApp: true,
      attendenceDayStamp: `${eventDay()}_${attendee.Id}_${getEventId()}`,
      ping,
    });
  }
}

/** The day at the event, by the device's clock. */
function eventDay() {
  // The shift is needed because toISOString writes UTC. With 36000000 (ten hours), 15:00 UTC on 1
  // May becomes 01:00 on 2 May. A missing or unreadable offset counts as 0.
  const offset = Number.parseInt(String(getMobileAppPreferences()?.EventTimeZoneMilliseconds), 10) || 0;
  return new Date(Date.now() + offset).toISOString().split('T')[0];
}
