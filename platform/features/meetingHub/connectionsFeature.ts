/*
 * Answers the app's requests about connections and scheduled meetings, and lends both, along with
 * infoOf, to other features as state. A record that comes with a request is read from its JSON
 * parameter and passed on with the id of the signed-in account, so who acts is settled by the
 * sign-in and not by the record.
 */
import type { Feature } from '../../Feature';
import type { SignedInCall } from '../../rest/actions';
import { Refusal } from '../../webServer';
import { readJson } from '../people/contactSettings';
import { peopleFeature } from '../people/peopleFeature';
import { roomsFeature } from '../rooms/roomsFeature';
import { Connections } from './Connections';
import { contactInfoOf, infoOfOthers } from './contactInfo';
import { ScheduledMeetings } from './ScheduledMeetings';

interface ConnectionsState {
  connections: Connections;
  meetings: ScheduledMeetings;
  /** What an attendee shares with those whom they meet. */
  infoOf: (contactId: string) => ReturnType<typeof contactInfoOf | typeof infoOfOthers> | null;
}

/** Who is connected with whom, and when they meet. */
export const connectionsFeature: Feature<ConnectionsState> = (event) => {
  const { content, memory, publication } = event;
  const connections = new Connections(content, memory);
  // Works on the Connections made just above, so meetings and connections share the same records.
  const meetings = new ScheduledMeetings(connections, event.stateOf(roomsFeature), publication);
  const sent = ({ parameters }: SignedInCall) => readJson(parameters, 'json');

  function contactInfo(call: SignedInCall) {
    const myId = call.account.details.Id;
    // The pair and the status are those of the record that find returns, not read straight from
    // what was sent.
    const { fromContactId, toContactId, connectionStatus } = connections.find(sent(call), myId);
    if (connectionStatus !== 'Accepted') throw new Refusal(403, 'The two are not connected yet.');
    // The other one of the pair: if A asked B, A gets what B shares and B gets what A shares.
    return infoOf(fromContactId === myId ? toContactId : fromContactId);
  }

  function infoOf(contactId: string) {
    const account = content.accounts.find(({ details }) => details.Id === contactId);
    // Accounts go first because their holders have chosen what to share. The directory entry below
    // is for those without an account, and null means that nobody has this id.
    if (account) return contactInfoOf(event.stateOf(peopleFeature).detailsOf(account));
    const entry = publication.attendees.find(({ ContactId }) => ContactId === contactId);
    return entry ? infoOfOthers(entry) : null;
  }

  return {
    state: { connections, meetings, infoOf },
    rest: {
      'GET Component/GetConnections': ({ account }) => ({ connections: connections.of(account.details.Id) }),
      'GET Component/UpdateConnection': (call) => ({
        connection: connections.update(sent(call), call.account.details.Id),
      }),
      'GET Component/UpdateMeetingHubScheduledMeeting': (call) => ({
        connection: meetings.update(sent(call), call.account.details.Id),
      }),
      'GET Component/DeleteConnection': (call) => connections.delete(sent(call), call.account.details.Id),
      'GET Component/GetMeetingHubContactInfo': (call) => ({ contact: contactInfo(call) }),
    },
  };
};
