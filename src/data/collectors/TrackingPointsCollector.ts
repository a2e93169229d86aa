import { getAppConfiguration } from '../../core/app';
import { getUserDetails, loggedIn } from '../../core/attendee';
import { getEventId } from '../../core/event';
import { logFailure } from '../../core/log';
import { guid } from '../../core/random';
import { getServerInstant } from '../../core/time/TimeProvider';
import { shell } from '../../shell/shell';
import { putMessage } from '../cloud/putMessage';
import { send } from '../rest';

/**
 * Tells the platform what the signed-in attendee does and views. The latest point is sent again every minute,
 * until the next: the attendee is still there.
 */

interface TrackingPoint {
  context: string;
  contextId?: string;
  subContextId?: string;
  details?: object;
  ping: boolean;
}

const DELAY_MS = 100;
const PING_MS = 60_000;
const LOCATION_TIMEOUT_MS = 10_000;
const LOCATION_REQUESTS = 5;

/** Where the platform's service believes the device to be. */
let geolocation: Record<string, unknown> | null = null;
let geoLocationFetchCount = 0;
let trackingPointInterval: ReturnType<typeof setInterval> | undefined;

/** Records a point if somebody is signed in. Whether it arrives is no concern of the caller's. */
export function processTrackingPoint(
  context?: string,
  contextId?: string | null,
  subContextId?: string | null,
  details?: object,
) {
  record({
    context: context || 'Timeline',
    contextId: contextId ?? undefined,
    subContextId: subContextId ?? undefined,
    details,
    ping: false,
  });
}

function record(point: TrackingPoint) {
  if (!loggedIn()) return;
  setTimeout(async () => {
    try {
      if (geolocation || (await retrievenGeoLocation())) await collectTrackingPoints(point);
    } catch (error) {
      logFailure('Recording a tracking point', error);
    }
  }, DELAY_MS);
}

/** Answers false when the platform has no such service, or has been asked too often. The point is dropped then. */
async function retrievenGeoLocation() {
  geoLocationFetchCount++;
  const service = getUserDetails()?.KelmoraAppServiceUri;
  if (!service || geoLocationFetchCount > LOCATION_REQUESTS) return false;
  const address = `${service}/Configuration/GetGeoLocation`;
  geolocation = await send(address, { method: 'POST' }, LOCATION_TIMEOUT_MS, async (reply) =>
    JSON.parse((await reply.text()) || 'null'),
  );
  return true;
}

async function collectTrackingPoints(point: TrackingPoint) {
  const attendee = getUserDetails();
  if (!attendee) return;
  clearInterval(trackingPointInterval);
  trackingPointInterval = setInterval(() => record({ ...point, details: undefined, ping: true }), PING_MS);
  await putMessage('TrackingPoints', attendee, {
    eventId: getEventId(),
    tenantAlias: getAppConfiguration()?.TenantAlias,
    contactId: attendee.Id,
    id: guid(),
    timestamp: new Date(getServerInstant()).toISOString(),
    context: point.context,
    contextId: point.contextId,
    details: point.details && JSON.stringify(point.details),
    subContextId: point.subContextId,
    ...placeOfDevice(),
    fromAttendeeApp: true,
    ping: point.ping,
    deviceModel: shell.isNative ? shell.model : null,
    deviceVersion: shell.isNative ? shell.systemVersion : null,
  });
}

const PLACE =
  'continentCode continentName countryCode countryName regionCode regionName city zip latitude longitude'.split(' ');

/** The service writes "country_code" for `countryCode`. What it doesn't know is left out. */
function placeOfDevice() {
  const members = PLACE.map((name) => {
    const known = name.replace(/[A-Z]/, (capital) => `_${capital.toLowerCase()}`);
    return [name, geolocation ? geolocation[known] : null];
  });
  return Object.fromEntries(members);
}
