/*
 * Builds the connections with which an event starts, as a map by connection id. Meetings in the
 * agendas of the accounts become accepted connections, and the first account gets up to two open
 * requests from attendees without an account. With no accounts the map is empty.
 */
import { membersOf, textOf } from '../../../src/core/outsideData';
import type { MeetingHubConnection } from '../../../src/data/records/meetings';
import type { EventContent } from '../../EventContent';
import { idOf } from '../../event/ids';

/** Whoever has a meeting with another attendee in their agenda is connected with them. Two more people have asked. */
export function firstConnections({ accounts, attendees, configuration }: EventContent) {
  const eventId = configuration.MobileAppPreferences.EventId;
  const meetings = accounts.flatMap(({ details, contactData }) =>
    contactData.flatMap(({ data }) => [data].flat().flatMap((entry) => connectionOf(details.Id, entry))),
  );
  const asked = accounts.slice(0, 1).flatMap(({ details }) =>
    attendees
      .filter(({ ContactId }) => !accounts.some((account) => account.details.Id === ContactId))
      .slice(0, 2)
      .map(({ ContactId }) => ({
        connectionId: idOf(`connection ${ContactId} ${details.Id}`),
        fromContactId: ContactId,
        toContactId: details.Id,
        connectionStatus: 'Pending' as const,
        ...NO_MEETING,
      })),
  );
  // If both sides have the same meeting in their agendas, its id comes twice and the later record
  // stands.
  return new Map<string, MeetingHubConnection>(
    [...meetings, ...asked].map((connection) => [connection.connectionId, { ...connection, eventId }]),
  );
}

export const NO_MEETING = {
  scheduledMeetingStatus: 'None',
  scheduledMeetingLiveStatus: 'None',
  scheduledMeetingDateTime: null,
  scheduledMeetingEndDateTime: null,
} as const;

/**
 * The agenda's owner goes down as the one who was asked, the person in MeetingDetails as the one
 * who asked.
 */
function connectionOf(contactId: string, entry: unknown): MeetingHubConnection[] {
  const { IsMeetingHubScheduledMeeting, MeetingDetails, StartDateTimeUtc, EndDateTimeUtc } = membersOf(entry);
  const { MeetingId, ContactId } = membersOf(MeetingDetails);
  // An empty list lets flatMap pass over other agenda entries and meetings without an id.
  if (!IsMeetingHubScheduledMeeting || !MeetingId) return [];
  return [
    {
      connectionId: textOf(MeetingId),
      fromContactId: textOf(ContactId),
      toContactId: contactId,
      connectionStatus: 'Accepted',
      scheduledMeetingStatus: 'Accepted',
      scheduledMeetingLiveStatus: 'None',
      scheduledMeetingDateTime: textOf(StartDateTimeUtc),
      scheduledMeetingEndDateTime: textOf(EndDateTimeUtc),
    },
  ];
}
