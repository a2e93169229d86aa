import { getAppConfiguration } from '../../../core/app';
import { getUserDetails } from '../../../core/attendee';
import { logFailure } from '../../../core/log';
import type { QueueAccess, UserDetails } from '../../../core/records';
import { delay } from '../../../core/waiting/delay';
import { CloudTable } from '../../../data/cloud/CloudTable';
import { putMessage } from '../../../data/cloud/putMessage';
import type { Agenda } from '../../../data/records/agenda';
import { get } from '../../../data/rest';
import { getMyAppearance } from '../../../subjects/people/appearance';
import { pollForToken } from '../../../subjects/rooms/pollForToken';
import { isSingleGroup } from './functionAt';

/** Asks the platform for a seat in one conversation of a function. */

/** Where the participants of one conversation write their rows. */
interface FunctionParticipantTokenInfo {
  FunctionId: string;
  ConversationNumber: number;
  TableStorageUri: string;
  TableSasToken: string;
  TableName: string;
}

declare module '../../../core/records' {
  interface UserDetails extends QueueAccess<'FunctionConversation'> {
    FunctionParticipantSasTokens?: FunctionParticipantTokenInfo[] | null;
    FunctionConversationTableName?: string;
    FunctionConversationSasToken?: string;
  }
}

interface Conversation {
  eventId: string;
  functionId: string;
  conversationNumber: number;
  /** The attendee's, at a function that is seated by tables. */
  table?: string;
}

interface Seating {
  table?: string;
  tokenInfo?: FunctionParticipantTokenInfo | null;
}

/** The others of a conversation get the time to write their rows, so that all are seated together. */
const GATHERING_SECONDS = 5;
const ROW_HEAD_START_MS = 100;
/** After each request that has failed. */
const PAUSES_MS = [1000, 2000, 4000, 8000, 15_000, 30_000, 60_000];

/** Answers the token of the attendee's room, whenever the platform has written it. */
export async function getConversationToken(item: Agenda, conversationNumber: number, cancelled: AbortSignal) {
  const me = getUserDetails();
  const functionId = item.AgendaItemId ?? '';
  const { table, tokenInfo } = await (isSingleGroup(item)
    ? getTableData(functionId)
    : functionParticipantTokenInfo(conversationNumber, functionId));
  cancelled.throwIfAborted();
  if (!me || !tokenInfo) throw new Error('The platform gives no access to this conversation');

  const conversation = { eventId: item.EventId ?? '', functionId, conversationNumber, table };
  requestConversation(me, conversation);
  return awaitSeat(me, conversation, tokenInfo, cancelled);
}

async function getTableData(functionId: string): Promise<Seating> {
  type Reply = { Table?: string | null; SasTokenInfo?: Seating['tokenInfo'] } | null;
  const reply = await get<Reply>('Component/GetTableData', { functionId });
  return { table: reply?.Table || undefined, tokenInfo: reply?.SasTokenInfo };
}

async function functionParticipantTokenInfo(conversationNumber: number, functionId: string): Promise<Seating> {
  const known = getUserDetails()?.FunctionParticipantSasTokens?.find(
    (info) => info.FunctionId === functionId && info.ConversationNumber === conversationNumber,
  );
  if (known) return { tokenInfo: known };
  type Reply = { FunctionParticipantTokenInfo?: Seating['tokenInfo'] } | null;
  const reply = await get<Reply>('Component/FetchFunctionParticipantTokenInfo', { conversationNumber, functionId });
  return { tokenInfo: reply?.FunctionParticipantTokenInfo };
}

const keyOf = ({ table, conversationNumber }: Conversation) => table ?? String(conversationNumber);

async function awaitSeat(
  me: UserDetails,
  conversation: Conversation,
  tokenInfo: FunctionParticipantTokenInfo,
  cancelled: AbortSignal,
) {
  const row = {
    PartitionKey: `${conversation.functionId}_${keyOf(conversation)}`,
    RowKey: me.Id,
    EventId: conversation.eventId,
    ContactId: me.Id,
    FirstName: me.FirstName,
    LastName: getMyAppearance().LastName,
    Email: me.Email,
    ConversationNumber: conversation.conversationNumber,
    Table: conversation.table,
    Host: false,
    Token: '',
  };
  const participants = new CloudTable<typeof row>({ ...tokenInfo, SasToken: tokenInfo.TableSasToken });
  // Whoever comes back to a conversation finds their row, and with it their group.
  const write = () => (conversation.table ? participants.insertOrReplace(row) : participants.insert(row));
  const goOn = (error: unknown) => logFailure('Waiting for a seat in a conversation', error);

  async function readToken() {
    const stored = await participants.get(row);
    if (!stored && !cancelled.aborted) await write();
    return stored?.Token;
  }

  await write().catch(goOn);
  return pollForToken(cancelled, () => readToken().catch((error) => void goOn(error)));
}

/**
 * Only the first to write the conversation's row tells the platform, and all others rely on that. So this goes on
 * when the attendee has hung up meanwhile. A request that arrives twice does no harm.
 */
async function requestConversation(me: UserDetails, conversation: Conversation) {
  const { eventId, functionId, conversationNumber, table } = conversation;
  const message = { eventId, tenantAlias: getAppConfiguration()?.TenantAlias, functionId, conversationNumber, table };
  const conversations = new CloudTable<object>({
    TableStorageUri: me.TableStorageUriKelmora ?? '',
    TableName: me.FunctionConversationTableName ?? '',
    SasToken: me.FunctionConversationSasToken ?? '',
  });

  for (const [tries, pause] of PAUSES_MS.entries()) {
    try {
      const isFirst = await conversations.insert({ PartitionKey: functionId, RowKey: keyOf(conversation) });
      // After a failure the row may be our own.
      if (!isFirst && tries === 0) return;
      await delay(ROW_HEAD_START_MS);
      return await putMessage('FunctionConversation', me, message, table ? 0 : GATHERING_SECONDS);
    } catch (error) {
      logFailure('Requesting a conversation', error);
      await delay(pause);
    }
  }
}
