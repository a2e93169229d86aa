/**
 * What the platform's hub says and takes, by its own names. Listed are the fields without which a
 * message means nothing; a feature adds those of its events. Whatever else a message carries is unknown
 * until its reader has checked it.
 */
const FIELDS = {
  sessionsUpdated: { ItemId: 'text' },
  liveFeedChanged: { LiveFeedOn: 'flag' },
  favoriteItemsUpdated: {},
  agendaItemcheckInOrOut: { AgendaItemId: 'text', Action: 'text', HasCheckedIn: 'flag', HasCheckedOut: 'flag' },

  attendeeRoomInvitation: { GroupId: 'text', Data: 'json' },
  roomMessage: { GroupId: 'text', Data: 'json' },
  chatMessageAdded: { Message: 'json' },
  meetingHubConnectionMessage: { Type: 'text', Data: 'json' },
  meetingHubCallMessage: { Type: 'text', Data: 'json' },
  prescheduledMeetingEndedByUser: {},
  prescheduledMeetingEndedAttendeeApp: {},

  startBreakoutRooms: {},
  stopBreakoutRooms: {},
  startBroadcastToBreakoutRooms: {},
  stopBroadcastToBreakoutRooms: {},
  lowerBreakoutRoomParticipantHandUpdate: {},
  muteBreakoutRoomParticpantUpdate: {},
  broadcastStatusChangedAttendee: {},
  lowerHand: {},
  audienceReactionActiveChanged: {},
  refreshLivePollQuestions: {},

  exhibitionPresentationUpdated: {},
  exhibitionPresentationDeleted: {},
  exhibitionPresentationHostJoined: {},
  exhibitionPresentationParticipantUpdated: {},
  lowerHandForPresentation: {},
  muteContactUpdate: {},
} as const satisfies Record<string, Record<string, keyof Kinds>>;

interface Kinds {
  text: string;
  flag: boolean;
  /** JSON text on the way, decoded on arrival. */
  json: unknown;
}

export type HubEvent = keyof typeof FIELDS;
export const hubEvents = Object.keys(FIELDS) as HubEvent[];

type Fields<Event extends HubEvent> = (typeof FIELDS)[Event];
export type HubMessage<Event extends HubEvent> = Readonly<Record<string, unknown>> & {
  readonly [Name in keyof Fields<Event>]: Fields<Event>[Name] extends keyof Kinds ? Kinds[Fields<Event>[Name]] : never;
};

/** The message as its readers may rely on it, or null when a field is missing or malformed. */
export function readHubMessage<Event extends HubEvent>(event: Event, message: unknown): HubMessage<Event> | null {
  if (typeof message !== 'object' || message === null) return null;
  const read: Record<string, unknown> = { ...message };
  for (const [name, kind] of Object.entries<keyof Kinds>(FIELDS[event])) {
    const value = kind === 'json' ? decoded(read[name]) : read[name];
    if (kind === 'text' && typeof value !== 'string') return null;
    if (kind === 'flag' && typeof value !== 'boolean') return null;
    if (value === undefined) return null;
    read[name] = value;
  }
  return read as HubMessage<Event>;
}

function decoded(text: unknown): unknown {
  if (typeof text !== 'string') return undefined;
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

/** What attendees tell each other. Nested data goes as JSON text. */
export interface HubMethods {
  favoriteItemsUpdated: { itemId: string; enabled: boolean; itemType: string };
  attendeeRoomInvitation: { data: string };
  roomMessage: { data: string };
  addChatMessage: { message: string };
  addMeetingHubChatMessage: { message: string; contactToken: string; chatRoomName: string };
  meetingHubConnectionMessage: { type: string; data: string };
  meetingHubCallMessage: { type: string; data: string; contactToken: string };
  breakoutRoomParticipantHandRaised: Record<string, unknown>;
  breakoutRoomParticpantMuteStatusChanged: Record<string, unknown>;
  raisedHand: Record<string, unknown>;
  exhibitionPresentationParticipantUpdated: Record<string, unknown>;
  presentationParticipantHandRaised: Record<string, unknown>;
  eventStreamMessage: Record<string, unknown>;
  eventStreamTagMessage: Record<string, unknown>;
}
