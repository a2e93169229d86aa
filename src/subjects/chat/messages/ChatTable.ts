import { askOrFind } from '../../../data/askOrFind';
import type { Position, Query } from '../../../data/cloud/CloudTable';
import { eventTable } from '../../../data/cloud/eventTable';
import { where } from '../../../data/cloud/values';
import * as rest from '../../../data/rest';
import type { ChatAccess } from '../ChatSettings';
import { type ChatMessage, toStoreModel } from './ChatMessage';
import type { GroupChatEntity } from './outgoing';

const GROUP_CHAT_TABLE = 'gc';
const SHOWN_COLUMNS = 'Message ContactId ContactName Iinitials Initials ContactPhoto MessageId Side Timestamp'.split(
  ' ',
);
const OVERLAP_MS = 2000;
/** Most chats are shorter, and need one request. */
const SAMPLE = 100;
/** As many as a slow phone reads without a stutter. */
const ROWS_IN_A_FRAME = 250;

/** The rows of one chat. */
export class ChatTable {
  private readUntil = 0;

  constructor(
    private readonly chatId: string,
    private access: ChatAccess | undefined,
    private readonly closed: AbortSignal,
  ) {}

  /** The whole chat until that has been read once, its end first; from then on only what is new. */
  async read(take: (messages: ChatMessage[]) => void) {
    const table = await this.open('read');
    const startedAt = Date.now();
    const messages: ChatMessage[] = [];
    const readPage = async (limit: number, from: Position | null) => {
      const { rows, next } = await table.page({ ...this.since(this.readUntil), limit }, from);
      messages.push(...toMessages(rows));
      return next;
    };
    try {
      let next = await readPage(SAMPLE, null);
      if (next) take(toMessages(await table.all(this.since(startOfEnd(messages)))));
      while (next && !this.closed.aborted) next = await readPage(ROWS_IN_A_FRAME, next);
    } finally {
      take(messages); // Pages aren't in the order of time: one by one they would make the chat jump.
    }
    // A row that was written while the pages were read may be older than the newest one read, and still be missed.
    const unsure = Date.now() - startedAt + OVERLAP_MS;
    for (const { TimeStamp } of messages) this.readUntil = Math.max(this.readUntil, TimeStamp - unsure || 0);
  }

  async getTimeStamp() {
    return (await this.open('write')).getTime();
  }

  /** Answers when it was stored. A row that is there already came by an earlier try, whose answer was lost. */
  async insert(row: GroupChatEntity) {
    const table = await this.open('write');
    return askOrFind(
      () => table.insertOnce(row),
      async () => {
        const stored = await (await this.open('read')).get(row);
        return stored?.Timestamp ? new Date(stored.Timestamp) : undefined;
      },
    );
  }

  private since(time: number): Query {
    const since = time ? where` and Timestamp ge ${new Date(time)}` : '';
    return { condition: where`PartitionKey eq ${this.chatId}` + since, columns: SHOWN_COLUMNS };
  }

  private async open(purpose: 'read' | 'write') {
    this.access ??= await rest.get<ChatAccess>('Component/GetChatConfiguration', { groupId: this.chatId });
    const { tableStorageUri, sasToken, writeSasToken } = this.access;
    const token = (purpose === 'write' && writeSasToken) || sasToken;
    return eventTable<GroupChatEntity>(GROUP_CHAT_TABLE, token, { TableStorageUri: tableStorageUri });
  }
}

const toMessages = (rows: object[]) => rows.flatMap((row) => toStoreModel(row) ?? []);

/**
 * The table hands out rows by their writers and can't sort by time. So its first page is a sample of the whole chat,
 * and what came after the third latest of that is the last few hundredths: enough to fill a screen.
 */
function startOfEnd(sample: ChatMessage[]) {
  const times = sample.map(({ Sort }) => Sort).sort((one, other) => other - one);
  return times[2] ?? 0;
}
