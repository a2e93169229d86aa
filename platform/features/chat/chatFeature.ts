import type { Feature } from '../../Feature';
import { PORTAL_HUB } from '../../hub/Hub';

export const chatFeature: Feature = ({ hub, tokens }) => ({
  hubs: { [PORTAL_HUB]: { addChatMessage: (call) => hub.relay(call, 'chatMessageAdded') } },
  attendeeStorage: { LiveSupportChatSasToken: tokens.table('gc') },
});
