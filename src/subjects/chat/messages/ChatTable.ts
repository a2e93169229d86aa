import { eventTable } from '../../../data/cloud/eventTable';
import { where } from '../../../data/cloud/values';
import * as rest from '../../../data/rest';
import type { ChatAccess } from '../ChatSettings';
import type { GroupChatEntity } from './outgoing';

const GROUP_CHAT_TABLE = 'gc';
const SHOWN_COLUMNS = 'Message ContactId ContactName Iinitials Initials ContactPhoto MessageId Side Timestamp'.split(
  ' ',
);
const OVERLAP_MS = 2000;

/** The rows of one chat. */
export class ChatTable {
  private readUntil = 0;

  constructor(
    private readonly chatId: string,
    private access: ChatAccess | undefined,
  ) {}

  /** The whole chat until that has been read once; from then on only its end. */
  async read(take: (rows: object[]) => void) {
    const table = await this.open('read');
    const since = this.readUntil ? where` and Timestamp ge ${new Date(this.readUntil)}` : '';
    const condition = where`PartitionKey eq ${this.chatId}` + since;
    const startedAt = Date.now();
    const rows = [];
    try {
      for await (const page of table.pages({ condition, columns: SHOWN_COLUMNS })) rows.push(...page);
    } finally {
      take(rows); // Pages aren't in the order of time: one by one they would make the chat jump.
    }
    // A row that was written while the pages were read may be older than the newest one read, and still be missed.
    const unsure = Date.now() - startedAt + OVERLAP_MS;
    for (const { Timestamp = '' } of rows)
      this.readUntil = Math.max(this.readUntil, Date.parse(Timestamp) - unsure || 0);
  }

  async getTimeStamp() {
    return (await this.open('write')).getTime();
  }

  /** A row that is there already came by an earlier try, whose answer was lost. */
  async insert(row: GroupChatEntity) {
    await (await this.open('write')).insert(row);
  }

  private async open(purpose: 'read' | 'write') {
    this.access ??= await rest.get<ChatAccess>('Component/GetChatConfiguration', { groupId: this.chatId });
    const { tableStorageUri, sasToken, writeSasToken } = this.access;
    const token = (purpose === 'write' && writeSasToken) || sasToken;
    return eventTable<GroupChatEntity>(GROUP_CHAT_TABLE, token, { TableStorageUri: tableStorageUri });
  }
}
