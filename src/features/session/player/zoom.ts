/*
 * Finds out whether the Zoom meeting of a session has begun and builds the address of the page
 * that shows it. The attendee's session tokens give access to a cloud table, whose row for this
 * event and session holds the meeting's details. Without an attendee, a token or a started meeting
 * the answer is null, so a caller can simply ask again later.
 */
import { getUserDetails } from '../../../core/attendee';
import { getEventId } from '../../../core/event';
import type { UserDetails } from '../../../core/records';
import { settings } from '../../../core/settings';
import { CloudTable } from '../../../data/cloud/CloudTable';
import type { Agenda } from '../../../data/records/agenda';
import { nameOf } from '../../../subjects/people/appearance';
import { asShared } from '../../../subjects/people/asShared';

interface ZoomMeetingEntity {
  MeetingStarted: boolean;
  Signature: string;
  ApiKey: string;
  Password: string;
}

/** The address of a session's Zoom page, once its meeting has begun. */
export async function checkZoomSession(item: Agenda) {
  const attendee = getUserDetails();
  const tokens = attendee?.KelmoraAppServiceSettings?.SessionTokens;
  const access = tokens?.find(({ SessionId }) => SessionId === item.AgendaItemId);
  if (!attendee || !access) return null;
  // The table access expects the token under the name SasToken, while the attendee's record calls
  // it TableSasToken.
  const table = new CloudTable<ZoomMeetingEntity>({ ...access, SasToken: access.TableSasToken });
  const meeting = await table.get({ PartitionKey: getEventId(), RowKey: access.SessionId });
  return meeting?.MeetingStarted ? meetingUrlOf(meeting, item, attendee, location.href) : null;
}

export function meetingUrlOf(meeting: Partial<ZoomMeetingEntity>, item: Agenda, attendee: UserDetails, page: string) {
  const values = {
    leaveUrl: withoutToken(page),
    signature: meeting.Signature,
    streamId: item.StreamId,
    userName: nameOf(asShared(attendee)),
    apiKey: meeting.ApiKey,
    userEmail: attendee.Email,
    password: meeting.Password,
  };
  // Encoding keeps a value in one piece: the password 'x&userName=#' would otherwise end at the
  // '&' and add a second userName. A missing value is sent as an empty one.
  const query = Object.entries(values).map(([name, value]) => `${name}=${encodeURIComponent(value ?? '')}`);
  return `${settings.ZoomPageUri}?${query.join('&')}`;
}

/** Whoever has the token is signed in as the attendee. The app reads its name without regard to case. */
function withoutToken(page: string) {
  // Whatever follows a '#' is no part of searchParams, so the first one is taken out before the
  // address is parsed.
  const address = new URL(page.replace('#', ''));
  // The names are copied to an array first, because deleting while walking the live keys would
  // skip some.
  const names = [...address.searchParams.keys()].filter((name) => name.toLowerCase() === 'attendeeapptoken');
  for (const name of names) address.searchParams.delete(name);
  return address.href;
}
