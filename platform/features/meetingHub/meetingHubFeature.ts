/*
 * Ties the hub's methods for chats, calls and news of connections to the hub's delivery, and names
 * the groups and the storage that attendees use for them. It holds no state of its own.
 */
import type { Feature } from '../../Feature';
import { PORTAL_HUB, RELAY_HUB } from '../../hub/Hub';
import { Refusal } from '../../webServer';
import { relayChatMessage } from '../chat/Chats';

/**
 * Compares whole ids: "a1_b2" holds for a1 and for b2, but not for b.
 */
const isOneOfPair = (pair: string, contactId: string) => pair.split('_').includes(contactId);

/** Where attendees connect with each other, chat and call. */
export const meetingHubFeature: Feature = ({ content, hub, tokens }) => ({
  hubs: {
    [RELAY_HUB]: {
      joinMeetingHubGroup(call) {
        // The account is looked up by the caller's id as the hub knows it, and the token sent
        // along is compared with that account's. Joining comes last, so a refused call enters no
        // group.
        const account = content.accounts.find(({ details }) => details.Id === call.caller.contactId);
        if (call.fields.contactToken !== account?.details.ContactToken)
          throw new Refusal(403, 'Not your contact token.');
        hub.join(call);
      },
    },
    [PORTAL_HUB]: {
      addMeetingHubChatMessage: (call) => relayChatMessage(hub, call),
      meetingHubCallMessage: (call) => hub.deliver(call, 'meetingHubCallMessage', 'meetingHubCall'),
      meetingHubConnectionMessage: (call) => hub.deliver(call, 'meetingHubConnectionMessage', 'meetingHubConnection'),
    },
  },
  personalGroups: ['meetingHubConnection', 'meetingHubCall'],
  privateGroups: { MeetingHubChat: isOneOfPair, MeetingHubMessages: isOneOfPair },
  attendeeStorage: {
    ScanContactsSasToken: tokens.ownTable('sc'),
    MeetingHubNotesConfiguration: { ...tokens.namedTable('hubnotes'), SasToken: tokens.ownTable('hubnotes') },
  },
  componentStorage: { ScanContacts: { tableStorageUri: tokens.tableUri, scanContactsSasToken: tokens.ownTable('sc') } },
});
