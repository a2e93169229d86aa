import type { Feature } from '../../Feature';
import type { SignedInCall } from '../../rest/actions';
import { Refusal } from '../../webServer';
import { readJson } from '../people/contactSettings';
import { peopleFeature } from '../people/peopleFeature';
import { roomsFeature } from '../rooms/roomsFeature';
import { Connections } from './Connections';
import { contactInfoOf, infoOfOthers } from './contactInfo';
import { ScheduledMeetings } from './ScheduledMeetings';

/** Who is connected with whom, and when they meet. */
export const connectionsFeature: Feature<{ connections: Connections; meetings: ScheduledMeetings }> = (event) => {
  const { content, memory, publication } = event;
  const connections = new Connections(content, memory);
  const meetings = new ScheduledMeetings(connections, event.stateOf(roomsFeature), publication);
  const sent = ({ parameters }: SignedInCall) => readJson(parameters, 'json');

  function contactInfo(call: SignedInCall) {
    const myId = call.account.details.Id;
    const { fromContactId, toContactId, connectionStatus } = connections.find(sent(call), myId);
    if (connectionStatus !== 'Accepted') throw new Refusal(403, 'The two are not connected yet.');
    const otherId = fromContactId === myId ? toContactId : fromContactId;
    const account = content.accounts.find(({ details }) => details.Id === otherId);
    if (account) return contactInfoOf(event.stateOf(peopleFeature).detailsOf(account));
    const entry = publication.attendees.find(({ ContactId }) => ContactId === otherId);
    return entry ? infoOfOthers(entry) : null;
  }

  return {
    state: { connections, meetings },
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
