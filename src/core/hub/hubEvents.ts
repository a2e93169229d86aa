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
  /** Of type `ConnectionNews`, about the record of the connection. */
  meetingHubConnectionMessage: withFields({ Type: 'text', Data: 'json' }),
  /** Of type `CallNews`, about a call or a chat: who with whom, in which room. */
  meetingHubCallMessage: withFields({ Type: 'text', Data: 'json' }),
  prescheduledMeetingEndedByUser: withFields({ MeetingId: 'text' }),
  prescheduledMeetingEndedAttendeeApp: withFields({ MeetingId: 'text' }),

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

  /** `RowKey` is the presentation's id. */
  exhibitionPresentationUpdated: withFields(
    { RowKey: 'text' },
    {
      Topic: 'text',
      Format: 'number',
      StartDateTimeUtc: 'text',
      EndDateTimeUtc: 'text',
      EnableRaiseHand: 'flag',
      EnableLiveQuestion: 'flag',
      EnableForumAndChat: 'flag',
    },
  ),
  exhibitionPresentationDeleted: withFields({}),
  exhibitionPresentationHostJoined: withFields({}),
  exhibitionPresentationParticipantUpdated: withFields({ RowKey: 'text' }),
  /** `Contacts` are the ids of those whose hands go down. */
  lowerHandForPresentation: withFields({ Contacts: 'texts' }),
  muteContactUpdate: withFields({ ContactId: 'text' }),
};

export type HubEvent = keyof typeof hubEvents;
export type HubMessage<Event extends HubEvent> = MessageOf<(typeof hubEvents)[Event]>;

/** What has happened to a connection between two attendees, and to the meeting that they agree on in it. */
export type ConnectionNews =
  | 'ConnectionRequested'
  | 'ConnectionAccepted'
  | 'ConnectionDeleted'
  | 'MeetingHubScheduledMeetingUpdated'
  | 'ScheduledMeetingChanged';

/** The platform's other clients also call from within a meeting, and pass over "CallGivenUp". */
export type CallNews =
  | 'VideoCallRequested'
  | 'LiveChatRequested'
  | 'CallAccepted'
  | 'CallDeclined'
  | 'CallEnded'
  | 'CallGivenUp'
  | 'InMeetingVideoCallRequested'
  | 'InMeetingVideoCallAccepted'
  | 'InMeetingVideoCallEnded'
  | 'MeetingHubMessage';

/** What the devices of one attendee tell each other. The platform's other clients pass over it. */
export type DeviceNews =
  'MeetingStartAnswered' | 'RoomInvitationAnswered' | 'ScheduledMeetingAttended' | 'SessionScanned';

/** What attendees tell each other. Nested data goes as JSON text. */
export interface HubMethods {
  favoriteItemsUpdated: { itemId: string; enabled: boolean; itemType: string };
  attendeeRoomInvitation: { data: string };
  roomMessage: { data: string };
  addChatMessage: { message: string };
  addMeetingHubChatMessage: { message: string; contactToken: string; chatRoomName: string };
  meetingHubConnectionMessage: { type: ConnectionNews; data: string };
  meetingHubCallMessage: { type: CallNews | DeviceNews; data: string; contactToken: string };
  breakoutRoomParticipantHandRaised: { contactId: string; roomTopic: string; isHandRaised: boolean };
  breakoutRoomParticpantMuteStatusChanged: { contactId: string; roomTopic: string; isMuted: boolean };
  raisedHand: { contactId: string; raisedHand: boolean };
  exhibitionPresentationParticipantUpdated: { rowKey: string; status: 'online' | 'offline' };
  presentationParticipantHandRaised: { contactId: string; isHandRaised: boolean };
  eventStreamMessage: { post: string; contact: string; contactId: string };
  eventStreamTagMessage: { contactId: string; message: string };
}
