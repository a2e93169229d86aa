import type { Signal } from '@preact/signals';

/** Which chat it is, and what its owner wants of it. */
export interface ChatSettings {
  chatRoomName?: string;
  itemId?: string;
  /** Wins over `itemId`. */
  customGroupId?: string;
  /** The platform is asked when it is left out. */
  access?: ChatAccess;
  context?: 'MeetingHub' | 'LiveSupport';
  /** Tells a live chat from the next one between the same people. What is left unsent goes with it. */
  conversation?: string;
  liveSupportMessageType?: string;
  /** The first message of the running conversation with support: the chat notes it here, and marks it. */
  newLiveSupportMessageId?: Signal<string | null>;
  /** Only sends: reads no history and hears nobody. */
  isMeetingHubPopup?: boolean;
  /** The attendee doesn't look at it: they hear of no failure. */
  isOptional?: boolean;
  otherContactId?: string;
  /** Told of each message sent in a chat named "MeetingHubMessages". */
  onMeetingHubMessageSent?(summary: MeetingHubSummary): void;
}

export interface ChatAccess {
  tableStorageUri?: string | null;
  sasToken?: string | null;
  writeSasToken?: string | null;
}

/** A message on its way to the chat's other readers. */
export interface ChatRelayMessage {
  id: string;
  groupId: string;
  message: string;
  senderName: string;
  Iinitials: string;
  contactPhoto: string | null;
  sentTime: string;
  /** In whole seconds. */
  timeStamp: string;
  /** The same to the millisecond, by which all readers list the message alike. Other clients may leave it out. */
  storedAt?: string;
  messageId: string;
  fromId: string;
}

/** What the meeting hub passes on to the other contact. Its `message` has "<br />" for line feeds. */
export interface MeetingHubSummary extends ChatRelayMessage {
  isFromMe: true;
  senderContactId: string;
  otherContactId?: string;
}

/** The partition of the chat's rows, and its group on the hub. Other clients replace only the first blank too. */
export const getId = ({ chatRoomName = '', customGroupId, itemId = '' }: ChatSettings) =>
  chatRoomName.replace(' ', '-') + (customGroupId || itemId);
