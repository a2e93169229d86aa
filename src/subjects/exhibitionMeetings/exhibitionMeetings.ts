import { getAppConfiguration } from '../../core/app';
import { getMyContactId, getUserDetails } from '../../core/attendee';
import { getEventId } from '../../core/event';
import type { Keys } from '../../data/cloud/CloudTable';
import { eventTable } from '../../data/cloud/eventTable';
import { putMessage } from '../../data/cloud/putMessage';
import { getMyAppearance, nameOf } from '../people/appearance';
import { pollForToken } from '../rooms/pollForToken';

/**
 * An attendee talks with the staff of an exhibitor's stand. The two agree on it in one row, which belongs to that
 * attendee and that stand: each side writes its part and reads the other's.
 */
export interface ExhibitionMeeting {
  /** Who of the staff has taken it; empty until then, as their names are. */
  ExhibitorId: string;
  /** "waiting-for-approval", "accepted" or "closed". Either side may close it. */
  Status: string;
  AttendeeFirstName: string;
  AttendeeLastName: string;
  /** Written by whoever lets the attendee into the room. */
  AttendeeRoomToken: string;
  ExhibitorFirstName: string;
  ExhibitorLastName: string;
  ExhibitorRoomToken: string;
  /** "video" or "chat". */
  Type: string;
  /** The attendee's card, as JSON. */
  AttendeeData: string;
  /**
   * Tells one meeting from the next, since the row is the same. Older apps leave it out, and it is lost where the staff's
   * side writes the row anew.
   */
  Started: string;
}

/** How the row stands before anybody of the staff has taken it, and after its end. */
export const NOBODY_YET = {
  ExhibitorId: '',
  AttendeeRoomToken: '',
  ExhibitorFirstName: '',
  ExhibitorLastName: '',
  ExhibitorRoomToken: '',
};

declare module '../../core/records' {
  interface UserDetails {
    ExhibitionTableStorageConfiguration?: ExhibitionTableStorageConfiguration | null;
  }
  interface ExhibitionTableStorageConfiguration {
    ExhibitionMeetingSasToken?: string;
  }
}

export function exhibitionMeetings() {
  const me = getUserDetails();
  const token = me?.ExhibitionTableStorageConfiguration?.ExhibitionMeetingSasToken;
  return eventTable<ExhibitionMeeting>('vmem', token, { TableStorageUri: me?.TableStorageUriKelmora });
}

/** The keys of the signed-in attendee's row. */
export const myMeetingAt = (exhibitionId: string): Keys => ({ PartitionKey: exhibitionId, RowKey: getMyContactId() });

/** Asks the platform, not the staff, for a token of a room that is open already. */
export const requestToken = (exhibitionId: string, roomSid: string) =>
  putMessage('ExhibitionMeeting', getUserDetails()?.KelmoraAppServiceSettings ?? {}, {
    eventId: getEventId(),
    exhibitionId,
    attendeeId: getMyContactId(),
    enableRecording: false,
    roomSid,
    tenantAlias: getAppConfiguration()?.TenantAlias,
  });

/** Answers the token once the attendee has been accepted and has one. */
export const awaitToken = (exhibitionId: string, cancelled: AbortSignal) =>
  pollForToken(cancelled, async () => {
    const row = await exhibitionMeetings().get(myMeetingAt(exhibitionId));
    return row?.Status === 'accepted' ? row.AttendeeRoomToken : null;
  });

/** How cloud rows introduce an attendee to exhibitors. Every attendee can read them, so they hold what is shared. */
export function getAttendeeData() {
  const me = getMyAppearance();
  return JSON.stringify({
    displayName: nameOf(me),
    organization: me.Organization,
    position: me.Position,
    photoUri: me.Photo,
  });
}
