import { type MessageOf, withFields } from './messages';

/** What the app's own connection hears. A feature adds the fields of its events. */
export const hubEvents = {
  sessionsUpdated: withFields({ ItemId: 'text' }),
  liveFeedChanged: withFields({ LiveFeedOn: 'flag' }),
  favoriteItemsUpdated: withFields({}),
  agendaItemcheckInOrOut: withFields({
    AgendaItemId: 'text',
    Action: 'text',
    HasCheckedIn: 'flag',
    HasCheckedOut: 'flag',
  }),

  attendeeRoomInvitation: withFields({ GroupId: 'text', Data: 'json' }),
  roomMessage: withFields({ GroupId: 'text', Data: 'json' }),
  chatMessageAdded: withFields({ Message: 'json' }),
  meetingHubConnectionMessage: withFields({ Type: 'text', Data: 'json' }),
  meetingHubCallMessage: withFields({ Type: 'text', Data: 'json' }),
  prescheduledMeetingEndedByUser: withFields({}),
  prescheduledMeetingEndedAttendeeApp: withFields({}),

  startBreakoutRooms: withFields({}),
  stopBreakoutRooms: withFields({}),
  startBroadcastToBreakoutRooms: withFields({}),
  stopBroadcastToBreakoutRooms: withFields({}),
  lowerBreakoutRoomParticipantHandUpdate: withFields({}),
  muteBreakoutRoomParticpantUpdate: withFields({}),
  broadcastStatusChangedAttendee: withFields({ GroupId: 'text', Broadcasting: 'flag' }),
  lowerHand: withFields({ GroupId: 'text' }),
  audienceReactionActiveChanged: withFields({ GroupId: 'text', Data: 'json' }),
  refreshLivePollQuestions: withFields({}),

  exhibitionPresentationUpdated: withFields({}),
  exhibitionPresentationDeleted: withFields({}),
  exhibitionPresentationHostJoined: withFields({}),
  exhibitionPresentationParticipantUpdated: withFields({}),
  lowerHandForPresentation: withFields({}),
  muteContactUpdate: withFields({}),
};

export type HubEvent = keyof typeof hubEvents;
export type HubMessage<Event extends HubEvent> = MessageOf<(typeof hubEvents)[Event]>;

/** What attendees tell each other. Nested data goes as JSON text. */
export interface HubMethods {
  favoriteItemsUpdated: { itemId: string; enabled: boolean; itemType: string };
  attendeeRoomInvitation: { data: string };
  roomMessage: { data: string };
  addChatMessage: { message: string };
  addMeetingHubChatMessage: { message: string; contactToken: string; chatRoomName: string };
  meetingHubConnectionMessage: { type: string; data: string };
  meetingHubCallMessage: { type: string; data: string; contactToken: string };
  breakoutRoomParticipantHandRaised: { contactId: string; roomTopic: string; isHandRaised: boolean };
  breakoutRoomParticpantMuteStatusChanged: { contactId: string; roomTopic: string; isMuted: boolean };
  raisedHand: { contactId: string; raisedHand: boolean };
  exhibitionPresentationParticipantUpdated: Record<string, unknown>;
  presentationParticipantHandRaised: Record<string, unknown>;
  eventStreamMessage: Record<string, unknown>;
  eventStreamTagMessage: Record<string, unknown>;
}
