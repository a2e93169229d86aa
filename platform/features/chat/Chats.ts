/*
 * Builds, reads and writes the rows of the chat table, and holds the rules on who may open a chat
 * or send in it. Messages take two routes: an attendee's own is checked and relayed through the
 * hub, while one from a person played by the organiser is stored by write() and then sent to the
 * chat's group.
 */
import { randomUUID } from 'node:crypto';
import { jsonOf, membersOf, textOf } from '../../../src/core/outsideData';
import { where } from '../../../src/data/cloud/values';
import { shownText } from '../../../src/subjects/chat/messageText';
import { guestOf } from '../../event/people/guest';
import type { Hub } from '../../hub/Hub';
import type { HubCall } from '../../hub/HubMethod';
import type { RunningEvent } from '../../RunningEvent';
import { Refusal } from '../../webServer';

export const CHAT_TABLE = 'gc';

/**
 * The id is written twice: "a1" gives "forum_a1a1". Reading, writing and the first rows of a forum
 * must all use this form to meet in the same partition.
 */
export const forumOf = ({ AgendaItemId }: { AgendaItemId: string }) => `forum_${AgendaItemId}${AgendaItemId}`;

const OPEN_CHATS = ['forum_', 'ExhibitorAttendeePresentationChat'];

/** The id of a private chat names those who belong to it. */
export const mayOpenChat = (chatId: string, contactId: string) =>
  OPEN_CHATS.some((name) => chatId.startsWith(name)) || chatId.includes(contactId);

export function relayChatMessage(hub: Hub, call: HubCall) {
  // The sender is named inside the message's JSON, so it is compared with the caller's own id
  // before anything is relayed.
  const { fromId } = membersOf(jsonOf(call.fields.message));
  if (fromId !== call.caller.contactId) throw new Refusal(403, 'Nobody writes for another.');
  hub.relay(call, 'chatMessageAdded');
}

export interface Line {
  text: string;
  /** The name of somebody in the directory; the organiser's guest when left out. */
  from?: string;
  /**
   * A random one is made when left out. The row key joins it to the writer, so "c1" and "m1" give
   * "c1_m1".
   */
  id?: string;
}

const LINES_SHOWN = 30;

/** Lets the people whom the organiser plays read and write in any chat, as an attendee's app would. */
export class Chats {
  constructor(private readonly event: RunningEvent) {}

  rowOf(chatId: string, { text, from, id = randomUUID() }: Line) {
    const writer = guestOf(this.event.content, from);
    const row = {
      PartitionKey: chatId,
      RowKey: `${writer.ContactId}_${id}`,
      Message: text,
      ContactId: writer.ContactId,
      ContactName: writer.DisplayName,
      Iinitials: writer.FirstName.charAt(0) + writer.LastName.charAt(0),
      ContactPhoto: writer.PhotoUri ?? '',
      MessageId: id,
    };
    return { prefix: CHAT_TABLE, row };
  }

  /** What was said last, the latest at the end. */
  async lastLines(chatId: string): Promise<Required<Line>[]> {
    // Storage picks the chat's rows; the sort by Timestamp is needed because row keys start with
    // the writer's id and say nothing about time. Of 42 lines, the slice drops the oldest 12.
    const rows = await this.event.storage.rows(CHAT_TABLE, where`PartitionKey eq ${chatId}`);
    return rows
      .toSorted((a, b) => Date.parse(textOf(a.Timestamp)) - Date.parse(textOf(b.Timestamp)))
      .slice(-LINES_SHOWN)
      .map(({ RowKey, ContactName, Message }) => ({
        id: RowKey,
        from: textOf(ContactName),
        text: shownText(textOf(Message)),
      }));
  }

  async write(chatId: string, line: Line) {
    const { prefix, row } = this.rowOf(chatId, line);
    // Stored before it is sent, so a failed write reaches nobody's screen. Date is added here and
    // not in rowOf(), whose other rows go without it.
    await this.event.storage.putRow({ prefix, row: { ...row, Date: new Date().toUTCString() } });
    const storedAt = new Date();
    const relayed = {
      id: row.RowKey,
      groupId: chatId,
      message: row.Message,
      senderName: row.ContactName,
      Iinitials: row.Iinitials,
      contactPhoto: row.ContactPhoto,
      timeStamp: storedAt.toUTCString(),
      storedAt: storedAt.toISOString(),
      messageId: row.MessageId,
      fromId: row.ContactId,
    };
    // The message travels as JSON text inside the Message field. Its id is the whole row key, and
    // messageId the part without the writer.
    this.event.hub.send(chatId, 'chatMessageAdded', { Message: JSON.stringify(relayed) });
  }
}
