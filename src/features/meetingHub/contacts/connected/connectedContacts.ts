import { getMessage } from '../../../../core/app';
import { getMyContactId } from '../../../../core/attendee';
import type { MeetingHubConnection, MeetingHubContact } from '../../../../data/records/meetings';
import type { Arrangement } from '../../../../data/stores/arrange';
import { getOtherContactId, isAccepted } from '../../../../subjects/meetingHub/MeetingHubHelper';
import { type MeetingInfo, meetingInfoOf } from './meetingInfo';

/** Somebody in the meeting hub, with what the two have to do with each other. */
export interface ConnectedContact extends MeetingHubContact {
  /** Who of the two has asked, in the event's words. */
  ConnectionGroup: string;
  /** They wait for the attendee's answer. */
  isAsking: boolean;
  MeetingInfo: MeetingInfo | null;
}

/** Whoever has left the meeting hub is in neither list. */
export function connectedContacts(
  connections: readonly MeetingHubConnection[],
  contacts: readonly MeetingHubContact[],
) {
  const byId = new Map(contacts.map((contact) => [contact.Id, contact]));
  const listed = connections.flatMap((connection) => {
    const contact = byId.get(getOtherContactId(connection));
    if (!contact) return [];
    const isInvite = !isAccepted(connection);
    const isReceived = connection.toContactId === getMyContactId();
    const item: ConnectedContact = {
      ...contact,
      ConnectionGroup: isReceived ? getMessage('Pending', 'Pending') : getMessage('Invitation', 'Invitation'),
      isAsking: isInvite && isReceived,
      MeetingInfo: meetingInfoOf(connection),
    };
    return [{ item, isInvite }];
  });
  const those = (isInvite: boolean) => listed.filter((one) => one.isInvite === isInvite).map(({ item }) => item);
  return { invites: those(true), accepted: those(false) };
}

export const byName: Arrangement<ConnectedContact> = { sort: ['LastName', 'FirstName'] };

export const byConnectionGroup: Arrangement<ConnectedContact> = {
  ...byName,
  group: { heading: ({ ConnectionGroup }) => ConnectionGroup, by: 'ConnectionGroup' },
};
