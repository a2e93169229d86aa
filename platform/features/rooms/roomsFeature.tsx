/** @jsxRuntime automatic @jsxImportSource preact */
import { membersOf, textOf } from '../../../src/core/outsideData';
import type { Feature } from '../../Feature';
import { PORTAL_HUB } from '../../hub/Hub';
import type { SignedInCall } from '../../rest/actions';
import { Refusal } from '../../webServer';
import { answerGuest } from './answerGuest';
import { letIntoStand } from './letIntoStand';
import { Rooms } from './Rooms';
import { RoomsSection } from './RoomsSection';

/** Video rooms, and who may enter them. Breakout rooms and functions get their tokens here too. */
export const roomsFeature: Feature<Rooms> = (event) => {
  const { hub } = event;
  const rooms = new Rooms(event);
  const tokenFor = ({ account, parameters }: SignedInCall, member: string) =>
    rooms.tokenOnRequest(textOf(membersOf(decoded(parameters.get('json')))[member]), account);
  return {
    state: rooms,
    rest: {
      'GET Component/GetPreScheduledMeetingRoomToken': (call) => ({ token: tokenFor(call, 'meetingId') }),
      'GET Component/GetMeetingHubRoomToken': (call) => ({ roomToken: tokenFor(call, 'roomId') }),
    },
    areas: { guest: (request, path) => answerGuest(event, rooms, request, path) },
    hubs: {
      [PORTAL_HUB]: {
        attendeeRoomInvitation(call) {
          rooms.takeInvitation(call.caller.contactId, decoded(call.fields.data));
          hub.relay(call, 'attendeeRoomInvitation');
        },
        roomMessage(call) {
          hub.relay(call, 'roomMessage');
          rooms.takeMessage(textOf(call.fields.groupId), decoded(call.fields.data));
        },
      },
    },
    queues: { 'exhibition-meetings': (asked) => letIntoStand(event, rooms, asked) },
    section: () => <RoomsSection content={event.content} rooms={rooms} />,
    start: (server) => rooms.switchboard.listen(server),
  };
};

function decoded(json: unknown): unknown {
  try {
    return JSON.parse(textOf(json));
  } catch {
    throw new Refusal(400, 'This is no JSON.');
  }
}
