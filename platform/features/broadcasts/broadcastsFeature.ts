import type { Feature } from '../../Feature';
import { PORTAL_HUB } from '../../hub/Hub';
import { READ } from '../../storage/sharedAccess';

/** Sessions that are streamed, and the host's feed. */
export const broadcastsFeature: Feature = ({ hub, tokens }) => ({
  hubs: { [PORTAL_HUB]: hub.relaying('raisedHand') },
  attendeeStorage: {
    LiveFeedSasToken: tokens.table('lf', READ),
    AudienceReactionConfiguration: tokens.namedTable('reactions'),
    BroadcastConfiguration: tokens.tableBySession('broadcasts'),
    BroadcastAttendeeConfiguration: tokens.tableBySession('bca'),
  },
});
