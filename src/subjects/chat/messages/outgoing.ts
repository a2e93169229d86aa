/*
 * Turns what the attendee typed into the shapes in which it is stored and passed on. toOutgoing
 * gives a text its keys, toRow makes the table row of it, and toRelayMessage makes the hub's
 * message from that row and the time of storing. relay sends this message, and toSummary rewrites
 * it for the meeting hub's listener. The keys are handed on unchanged from step to step, so that a
 * row and its relayed copy can be matched.
 */
import { getMyContactId, getUserDetails } from '../../../core/attendee';
import { send } from '../../../core/hub/VirtualAttendeeConnectionHelper';
import { guid } from '../../../core/random';
import { getServerInstant } from '../../../core/time/TimeProvider';
import { getMyAppearance, initialsOf, nameOf } from '../../people/appearance';
import { type ChatRelayMessage, type ChatSettings, getId, type MeetingHubSummary } from '../ChatSettings';
import { toMessageText } from '../messageText';
import { clockText, getChatTimeString } from './texts';

/** The forms that the attendee's own message takes on its way. */

export interface Outgoing {
  /**
   * As typed, without joiners: Unsent compares it with what stands in the field.
   */
  text: string;
  RowKey: string;
  /**
   * Readers match a row with its relayed copy by this, not by the RowKey.
   */
  MessageId: string;
}

export interface GroupChatEntity {
  PartitionKey: string;
  RowKey: string;
  Message: string;
  ContactId: string;
  ContactName: string;
  Iinitials: string;
  ContactPhoto?: string;
  Date: string;
  MessageId: string;
  LiveSupportMessageType?: string;
}

/**
 * Call it once for each line and keep the result. A retry with new keys would be stored as a
 * second message.
 */
export const toOutgoing = (text: string): Outgoing => ({
  text,
  RowKey: `${getMyContactId()}_${guid()}`,
  MessageId: guid(),
});

/**
 * The name falls back to the email address, and to an empty text without user details. The joiners
 * are put in here, so each try starts from the typed text.
 */
export function toRow({ text, RowKey, MessageId }: Outgoing, time: Date, settings: ChatSettings): GroupChatEntity {
  const me = getMyAppearance();
  return {
    PartitionKey: getId(settings),
    RowKey,
    Message: toMessageText(text),
    ContactId: getMyContactId(),
    ContactName: (nameOf(me) || (getUserDetails()?.Email ?? '')).trim(),
    Iinitials: initialsOf(me).trim(),
    ContactPhoto: me.Photo ?? undefined,
    Date: time.toUTCString(),
    MessageId,
    LiveSupportMessageType: settings.context === 'LiveSupport' ? settings.liveSupportMessageType : undefined,
  };
}

/**
 * One instant in three forms. For 10:00:00.550, timeStamp ends in "10:00:00 GMT" while storedAt
 * keeps ".550Z". Readers sort by storedAt, and without it they would put the message at .999 of
 * its second.
 */
export const toRelayMessage = (row: GroupChatEntity, storedAt: Date): ChatRelayMessage => ({
  id: row.RowKey,
  groupId: row.PartitionKey,
  message: row.Message,
  senderName: row.ContactName,
  Iinitials: row.Iinitials,
  contactPhoto: row.ContactPhoto ?? null,
  sentTime: getChatTimeString(storedAt.getTime()),
  timeStamp: storedAt.toUTCString(),
  storedAt: storedAt.toISOString(),
  messageId: row.MessageId,
  fromId: row.ContactId,
});

/**
 * The message travels as JSON text inside the fields. The meeting hub has a method of its own,
 * which also gets the contact token and the room's name as it was set, not the id made from it.
 */
export function relay(relayed: ChatRelayMessage, { context, chatRoomName = '' }: ChatSettings) {
  const fields = { groupId: relayed.groupId, message: JSON.stringify(relayed) };
  if (context !== 'MeetingHub') return send('addChatMessage', fields);
  const contactToken = getUserDetails()?.ContactToken ?? '';
  return send('addMeetingHubChatMessage', { ...fields, contactToken, chatRoomName });
}

/**
 * Expects a valid timeStamp, since toISOString throws on any other. "Mon, 09 Dec 2024 10:00:00
 * GMT" becomes "2024-12-09T10:00:00Z". sentTime is replaced by the server's present time, written
 * as clock text.
 */
export const toSummary = (relayed: ChatRelayMessage, { otherContactId }: ChatSettings): MeetingHubSummary => ({
  ...relayed,
  message: relayed.message.replaceAll('\n', '<br />'),
  sentTime: clockText(new Date(getServerInstant())),
  timeStamp: new Date(relayed.timeStamp).toISOString().replace('.000', ''),
  isFromMe: true,
  senderContactId: relayed.fromId,
  otherContactId,
});
