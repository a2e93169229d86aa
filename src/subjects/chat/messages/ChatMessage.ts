import { getMyContactId } from '../../../core/attendee';
import { membersOf, textOf, webAddressOf } from '../../../core/outsideData';
import { writerOf } from '../../../data/cloud/writerOf';

/** One line of a chat. All of it is text, never markup. */
export interface ChatMessage {
  MessageId: string;
  Message: string;
  /** Whose it is; empty for the attendee's own lines. */
  ContactId: string;
  /** "Me" for those, and else what the line says. */
  SenderName: string;
  Initials: string;
  ContactPhoto: string | null;
  /** When it was written, in milliseconds since 1970. Not a number when it doesn't say. */
  TimeStamp: number;
  /** The time as its sender wrote it. */
  SentTime: string;
  Side: 'left' | 'right';
  Sort: number;
  /** It came through the hub: the row itself may know its time better. */
  isRelayed?: boolean;
}

/** What a column of the table can hold. The hub's messages get the same limit. */
export const LONGEST_MESSAGE = 32_000;
const LONGEST_NAME = 200;

export function toStoreModel(row: unknown): ChatMessage | null {
  const { MessageId, RowKey, Message, ContactId, ContactName, ContactPhoto, Side, ...more } = membersOf(row);
  return toMessage({
    messageId: MessageId,
    id: RowKey,
    message: Message,
    fromId: ContactId,
    senderName: ContactName,
    initials: more.Initials,
    Iinitials: more.Iinitials,
    contactPhoto: ContactPhoto,
    timeStamp: more.Timestamp,
    side: Side,
  });
}

const REST_OF_SECOND_MS = 999;

/** Other clients may date it in whole seconds only: then it goes behind the rows of its second. */
export function toStoreModelFromMessage(relayed: unknown): ChatMessage | null {
  const message = toMessage(relayed);
  const storedAt = Date.parse(textOf(membersOf(relayed).storedAt));
  return message && { ...message, Sort: storedAt || message.Sort + REST_OF_SECOND_MS, isRelayed: true };
}

function toMessage(relayed: unknown): ChatMessage | null {
  const { messageId, id, message, fromId, senderName, contactPhoto, timeStamp, side, ...more } = membersOf(relayed);
  const MessageId = textOf(messageId) || textOf(id);
  if (!MessageId || typeof message !== 'string') return null;
  const writer = writerOf({ ContactId: fromId, RowKey: id });
  const isFromMe = writer !== '' && writer === getMyContactId();
  const TimeStamp = Date.parse(textOf(timeStamp));
  return {
    MessageId,
    Message: message.slice(0, LONGEST_MESSAGE),
    ContactId: isFromMe ? '' : writer,
    SenderName: isFromMe ? 'Me' : textOf(senderName).slice(0, LONGEST_NAME),
    Initials: textOf(more.initials || more.Iinitials),
    ContactPhoto: webAddressOf(contactPhoto),
    TimeStamp,
    SentTime: textOf(more.sentTime).slice(0, LONGEST_NAME),
    Side: side === 'right' || (isFromMe && side !== 'left') ? 'right' : 'left',
    Sort: TimeStamp || Date.now(),
  };
}

/**
 * Each message once, by time, and else in the order in which they came. A row replaces its relayed copy. Answers
 * `listed` itself when nothing is new.
 */
export function withMessages(listed: readonly ChatMessage[], arrived: readonly (ChatMessage | null)[]) {
  const known = new Map(listed.map((message) => [message.MessageId, message]));
  const isNew = ({ MessageId, isRelayed }: ChatMessage) =>
    !known.has(MessageId) || (known.get(MessageId)?.isRelayed && !isRelayed);
  let hasNews = false;
  for (const message of arrived) {
    if (!message || !isNew(message)) continue;
    known.set(message.MessageId, message);
    hasNews = true;
  }
  return hasNews ? [...known.values()].sort((one, other) => one.Sort - other.Sort) : listed;
}
