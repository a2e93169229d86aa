import type { Feature } from '../../Feature';
import { PORTAL_HUB } from '../../hub/Hub';
import { READ } from '../../storage/sharedAccess';

/** Video rooms: the attendees' own, those that a session breaks out into, and the conversations of a function. */
export const roomsFeature: Feature = ({ hub, tokens }) => ({
  hubs: {
    [PORTAL_HUB]: hub.relaying(
      'attendeeRoomInvitation',
      'breakoutRoomParticipantHandRaised',
      'breakoutRoomParticpantMuteStatusChanged',
      'roomMessage',
    ),
  },
  attendeeStorage: {
    BreakoutRoomBroadcastConfiguration: tokens.namedTable('roombroadcasts', READ),
    FunctionConversationTableName: tokens.nameOf('conversations'),
    FunctionConversationSasToken: tokens.table('conversations'),
    ...tokens.queue('FunctionConversation', 'function-conversations'),
  },
});
