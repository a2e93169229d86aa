import type { Feature } from '../../Feature';
import { PORTAL_HUB, RELAY_HUB } from '../../hub/Hub';
import { Refusal } from '../../webServer';

/** Where attendees connect with each other, chat and call. */
export const meetingHubFeature: Feature = ({ content, hub, tokens }) => ({
  hubs: {
    [RELAY_HUB]: {
      joinMeetingHubGroup(call) {
        const token = call.fields.contactToken;
        const isKnown = token && content.accounts.some(({ details }) => details.ContactToken === token);
        if (!isKnown) throw new Refusal(403, 'Nobody has this contact token.');
        hub.join(call);
      },
    },
    [PORTAL_HUB]: {
      addMeetingHubChatMessage: (call) => hub.relay(call, 'chatMessageAdded'),
      ...hub.relaying('meetingHubCallMessage', 'meetingHubConnectionMessage'),
    },
  },
  personalGroups: ['meetingHubConnection', 'meetingHubCall'],
  attendeeStorage: {
    ScanContactsSasToken: tokens.table('sc'),
    StayOnlineConfiguration: tokens.writableTable('online'),
    MeetingHubNotesConfiguration: tokens.namedTable('hubnotes'),
  },
  componentStorage: { ScanContacts: { tableStorageUri: tokens.tableUri, scanContactsSasToken: tokens.table('sc') } },
});
