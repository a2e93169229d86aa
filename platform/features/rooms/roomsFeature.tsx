/*
 * Connects the rooms to the platform's calls, hub, queue and organiser's page. One Rooms object is
 * made per event and shared by all of these, so somebody admitted through an invitation in the hub
 * can then fetch a token by the REST call.
 */
import { jsonOf, membersOf, textOf } from '../../../src/core/outsideData';
import type { Feature } from '../../Feature';
import { PORTAL_HUB } from '../../hub/Hub';
import type { SignedInCall } from '../../rest/actions';
import { answerGuest } from './answerGuest';
import { letIntoStand } from './letIntoStand';
import { Rooms } from './Rooms';
import { RoomsSection } from './RoomsSection';

/** Video rooms, and who may enter them. Breakout rooms and functions get their tokens here too. */
export const roomsFeature: Feature<Rooms> = (event) => {
  const { hub } = event;
  const rooms = new Rooms(event);
  // `member` names the property of the JSON parameter that holds the room's name. Whoever has not
  // been admitted gets a refusal.
  const tokenFor = ({ account, parameters }: SignedInCall, member: string) =>
    rooms.tokenOnRequest(textOf(membersOf(jsonOf(parameters.get('json')))[member]), account);
  return {
    state: rooms,
    rest: {
      'GET Component/GetMeetingHubRoomToken': (call) => ({ roomToken: tokenFor(call, 'roomId') }),
    },
    areas: { guest: (request, path) => answerGuest(event, rooms, request, path) },
    hubs: {
      [PORTAL_HUB]: {
        attendeeRoomInvitation({ caller, fields: { data } }) {
          // takeInvitation runs first and throws if the caller may not invite, so nothing is sent
          // then.
          rooms.sendInvitation(rooms.takeInvitation(caller.contactId, jsonOf(data)), textOf(data));
        },
        roomMessage(call) {
          hub.relay(call, 'roomMessage');
          rooms.takeMessage(textOf(call.fields.groupId), jsonOf(call.fields.data));
        },
      },
    },
    queues: { 'exhibition-meetings': (asked, sender) => letIntoStand(event, rooms, asked, sender) },
    section: () => <RoomsSection content={event.content} rooms={rooms} />,
    // Hands back the function from `listen` that stops the heartbeat and cuts the connections.
    start: (server) => rooms.switchboard.listen(server),
  };
};
