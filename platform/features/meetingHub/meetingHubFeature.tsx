/*
 * Carries chat lines, calls and news of connections between attendees, and lets PlayedAttendees
 * follow them and act for those who are played. A call is checked first, then its room is limited
 * to the two, then it is delivered, and last of all it is noted by played, so a refused call
 * leaves nothing there. Connections and meetings come from connectionsFeature, so both features
 * work on the same records.
 */
import { jsonOf, membersOf, textOf } from '../../../src/core/outsideData';
import { PUSHED_TEXTS } from '../../../src/subjects/meetingHub/pushedTexts';
import type { EventContent } from '../../EventContent';
import type { Feature } from '../../Feature';
import { PORTAL_HUB, RELAY_HUB } from '../../hub/Hub';
import type { HubCall } from '../../hub/HubMethod';
import { Refusal } from '../../webServer';
import { relayChatMessage } from '../chat/Chats';
import { pushToAttendee } from '../phones/attendeePush';
import { roomsFeature } from '../rooms/roomsFeature';
import type { Connections } from './Connections';
import { connectionsFeature } from './connectionsFeature';
import { PlayedAttendees } from './played/PlayedAttendees';
import { PlayedPage } from './played/PlayedPage';
import { PlayedSection } from './played/PlayedSection';

/**
 * Ids are compared whole, so "a1_b2" holds for a1 and b2, but not for a.
 */
const isOneOfPair = (pair: string, contactId: string) => pair.split('_').includes(contactId);

/** Where attendees chat and call, and hear of what others do about their connections. */
export const meetingHubFeature: Feature = (event) => {
  const { content, hub } = event;
  const { connections, meetings } = event.stateOf(connectionsFeature);
  const played = new PlayedAttendees(event, connections, meetings);

  function checkToken({ caller, fields }: HubCall) {
    const account = content.accounts.find(({ details }) => details.Id === caller.contactId);
    if (fields.contactToken !== account?.details.ContactToken) throw new Refusal(403, 'Not your contact token.');
  }

  return {
    hubs: {
      [RELAY_HUB]: {
        joinMeetingHubGroup(call) {
          checkToken(call);
          hub.join(call);
        },
      },
      [PORTAL_HUB]: {
        addMeetingHubChatMessage(call) {
          relayChatMessage(hub, call);
          // Follows the relay, so a line that fails there isn't noted.
          played.hearChat(call.fields.groupId, call.fields.message);
        },
        meetingHubCallMessage(call) {
          checkToken(call);
          const direction = directionOf(call);
          // The one who is called comes from the data, but the caller comes from the hub, so the
          // check is about whoever sent this.
          checkMayCall(content, connections, call.caller.contactId, textOf(direction.to));
          const { roomId, isVideoCall } = membersOf(jsonOf(call.fields.data));
          // Done before the delivery, so that the room is already limited to these two when the
          // other one hears of it. Requests without isVideoCall, such as live chats, are passed
          // over.
          if (textOf(call.fields.type).endsWith('CallRequested') && isVideoCall) {
            event.stateOf(roomsFeature).admitOnly(textOf(roomId), [call.caller.contactId, textOf(direction.to)]);
          }
          hub.deliver(call, 'meetingHubCallMessage', { ...direction, personalGroup: 'meetingHubCall' });
          played.hear(textOf(call.fields.type), jsonOf(call.fields.data));
        },
        meetingHubConnectionMessage(call) {
          const { from, to } = directionOf(call);
          // Either of the two may change a connection. Its record goes on saying who asked for it.
          const pair = to === call.caller.contactId ? { from: to, to: from } : { from, to };
          hub.deliver(call, 'meetingHubConnectionMessage', { ...pair, personalGroup: 'meetingHubConnection' });
        },
      },
    },
    queues: {
      notifications({ tag: to, message }, from) {
        const { MobileAppPreferences, Messages } = content.configuration;
        const title = MobileAppPreferences.ApplicationName;
        // The event's own wording goes before the built-in one, and an empty wording falls back to
        // it. The " - " at the end matches how PlayedAttendees joins a text and a name.
        const pushedTexts = Object.entries(PUSHED_TEXTS).map(([key, text]) => `${Messages?.[key] || text} - `);
        const push = { from, to, message, title, componentId: 'ScanContacts', itemId: from ?? '' };
        pushToAttendee(event, push, pushedTexts);
      },
    },
    section: () => <PlayedSection content={content} />,
    pages: {
      attendee: (as) => <PlayedPage event={event} connections={connections} played={played} as={as} />,
    },
    forms: {
      playAttendee: (form) => form.set('page', `attendee/${form.get('as')}`),
      actAsAttendee(form) {
        const [what, as, withId, text] = ['do', 'as', 'withId', 'text'].map((name) => textOf(form.get(name)));
        return played.act(what ?? '', as ?? '', withId ?? '', text ?? '');
      },
    },
    personalGroups: ['meetingHubConnection', 'meetingHubCall'],
    privateGroups: { MeetingHubChat: isOneOfPair, MeetingHubMessages: isOneOfPair },
  };
};

/** An acceptance repeats the request, which came from the other one. */
function directionOf({ fields }: HubCall) {
  const { fromContactId, toContactId } = membersOf(jsonOf(fields.data));
  // When B accepts a call from A, the data still says from A to B. Swapped, it goes from B to A,
  // so the answer reaches the one who called.
  const isAcceptance = textOf(fields.type).endsWith('CallAccepted');
  return isAcceptance ? { from: toContactId, to: fromContactId } : { from: fromContactId, to: toContactId };
}

/** Some events have calls and messages for those who are connected only. */
function checkMayCall({ configuration }: EventContent, connections: Connections, from: string, to: string) {
  // One component with DisableFreeCall is enough to restrict the whole event.
  const isRestricted = configuration.MobileAppComponents.some((component) => membersOf(component).DisableFreeCall);
  // Nobody needs a connection with themselves. Between two people, a pending connection counts as
  // little as none.
  const isConnected = from === to || connections.between(from, to)?.connectionStatus === 'Accepted';
  if (isRestricted && !isConnected) throw new Refusal(403, 'The two are not connected.');
}
