import type { UtcText } from './record';

/** One line of a chat. */
export interface ChatMessage {
  Id: string;
  PartitionKey: string;
  RowKey: string;
  /** Markup, with line breaks as elements. */
  Message: string;
  MessageId: string;
  /** "Me" for the attendee's own lines. */
  SenderName: string;
  Initials: string;
  TimeStamp: UtcText;
  SentTime: string;
  Side: string;
  ContactPhoto: string;
  IsFromMe: boolean;
  /** `TimeStamp` in milliseconds. */
  Sort: number;
  /** The first line of another conversation with live support. */
  IsNewChatSession: boolean;
}
