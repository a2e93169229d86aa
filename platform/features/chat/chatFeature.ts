/*
 * Relays chat messages as they arrive and gives each attendee a read-and-write token for the
 * support chat that carries their own id.
 */
import type { Feature } from '../../Feature';
import { PORTAL_HUB } from '../../hub/Hub';
import { READ_AND_WRITE } from '../../storage/sharedAccess';

export const chatFeature: Feature = ({ hub, tokens }) => ({
  hubs: { [PORTAL_HUB]: { addChatMessage: (call) => hub.relay(call, 'chatMessageAdded') } },
  privateGroups: { LiveSupportChat: (owner, contactId) => owner === contactId },
  attendeeStorage: { LiveSupportChatSasToken: tokens.ownTable('gc', READ_AND_WRITE, (id) => `LiveSupportChat${id}`) },
});
