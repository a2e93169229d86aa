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
  MeetingInfo: MeetingInfo | null;
}

/** For those who wait for the attendee's answer. */
const receivedText = () => getMessage('Pending', 'Pending');
const sentText = () => getMessage('Invitation', 'Invitation');

export const isReceived = ({ ConnectionGroup }: ConnectedContact) => ConnectionGroup === receivedText();

/** Whoever has left the meeting hub is in neither list. */
export function connectedContacts(
  connections: readonly MeetingHubConnection[],
  contacts: readonly MeetingHubContact[],
) {
  const byId = new Map(contacts.map((contact) => [contact.Id, contact]));
  const listed = connections.flatMap((connection) => {
    const contact = byId.get(getOtherContactId(connection));
    if (!contact) return [];
    const ConnectionGroup = connection.toContactId === getMyContactId() ? receivedText() : sentText();
    const item: ConnectedContact = { ...contact, ConnectionGroup, MeetingInfo: meetingInfoOf(connection) };
    return [{ item, isInvite: !isAccepted(connection) }];
  });
  const those = (isInvite: boolean) => listed.filter((one) => one.isInvite === isInvite).map(({ item }) => item);
  return { invites: those(true), accepted: those(false) };
}

export const byName: Arrangement<ConnectedContact> = { sort: ['LastName', 'FirstName'] };

export const byConnectionGroup: Arrangement<ConnectedContact> = {
  ...byName,
  group: { heading: ({ ConnectionGroup }) => ConnectionGroup, by: 'ConnectionGroup' },
};
